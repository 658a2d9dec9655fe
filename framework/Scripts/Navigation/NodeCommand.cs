namespace TLW;

/// <summary>What happens when a character reaches a node of a path.</summary>
public class NodeCommand
{
    public Cutscene? cutscene;
    public ActionListAsset? actionListAsset;

    /// <summary>The index of the list's parameter that receives the character; -1 for none.</summary>
    public int parameterID = -1;

    /// <summary>The character stops, runs the list itself and waits for its end.</summary>
    public bool pausesCharacter = true;

    /// <summary>Passes the character to the list, and runs the list unless the character pauses for it.</summary>
    public void SetParameter(ActionListSource source, GameObject gameObject)
    {
        if (source == ActionListSource.InScene)
        {
            if (!cutscene.Alive())
                return;
            if (Parameter(cutscene.parameters) is { } parameter)
                parameter.SetValue(gameObject);
            if (!pausesCharacter)
                cutscene.Interact();
        }
        else
        {
            if (!actionListAsset.Alive())
                return;
            if (Parameter(actionListAsset.GetParameters()) is { } parameter)
                parameter.SetValue(FindID(gameObject));
            if (!pausesCharacter)
                actionListAsset.Interact();
        }
    }

    private ActionParameter? Parameter(List<ActionParameter>? parameters) =>
        parameters != null && parameterID >= 0 && parameterID < parameters.Count ? parameters[parameterID] : null;

    /// <summary>An asset can refer to scene objects only by constant ID.</summary>
    private static int FindID(GameObject gameObject)
    {
        if (gameObject.Get<ConstantID>() is { } identity)
            return identity.constantID;
        TLWDebug.LogWarning($"{gameObject.Name} requires a ConstantID script component!", gameObject);
        return 0;
    }
}
