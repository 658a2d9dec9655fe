namespace TLW;

/// <summary>
/// Runs an action list asset whenever something happens in the game, without any code: a kind listens to one event of the
/// <see cref="EventManager"/>, tests its conditions and hands the event's data to the asset's parameters.
/// A condition that is left empty (no object, no name, a negative ID) matches everything.
/// The settings hold the events of the whole game, an <see cref="EventRunner"/> those of a scene.
/// </summary>
public abstract class EventBase
{
    public string label = "";
    public int id;
    public ActionListAsset? actionListAsset;

    /// <summary>For each value that the kind supplies, the ID of the asset's parameter that receives it; -1 for none.</summary>
    public int[] parameterIDs = [];

    public string Label => label.Length > 0 ? label : EventName;
    public int ID => id;

    /// <summary>The event that it listens to.</summary>
    public abstract string EventName { get; }

    /// <summary>The stored IDs, filled up or cut to the number of values that the kind supplies.</summary>
    public int[] ParameterIDs
    {
        get
        {
            int count = GetParameterReferences().Length;
            if (parameterIDs.Length != count)
                parameterIDs = [.. parameterIDs.Concat(Enumerable.Repeat(-1, count)).Take(count)];
            return parameterIDs;
        }
    }

    public abstract void Register();

    public abstract void Unregister();

    /// <summary>The values that the kind supplies, in order.</summary>
    public virtual ParameterReference[] GetParameterReferences() => [];

    protected void Run(params object?[] args)
    {
        if (!actionListAsset.Alive())
            return;
        ParameterReference[] references = GetParameterReferences();
        int[] ids = ParameterIDs;
        for (int i = 0; i < ids.Length && i < args.Length; i++)
            if (actionListAsset.GetParameter(ids[i]) is { } parameter && parameter.parameterType == references[i].Type)
                Assign(parameter, args[i]);
        actionListAsset.Interact();
    }

    protected static bool Matches(FerrowObject? condition, FerrowObject? subject) => condition is null || condition == subject;

    protected static bool Matches(int condition, int subjectID) => condition < 0 || condition == subjectID;

    protected static bool Matches(string condition, string? title) => condition.Length == 0 || condition == title;

    private static void Assign(ActionParameter parameter, object? value)
    {
        switch (value)
        {
            case GameObject gameObject:
                parameter.SetValue(gameObject);
                break;
            case string text:
                parameter.SetValue(text);
                break;
            case float number:
                parameter.SetValue(number);
                break;
            case int number:
                parameter.SetValue(number);
                break;
            case bool flag:
                parameter.SetValue(flag ? 1 : 0);
                break;
            case Vector3 vector:
                parameter.SetValue(vector);
                break;
            case GVar variable when FindHolder(variable) is { } holder:
                parameter.SetValue(holder, variable.id);
                break;
        }
    }

    private static Variables? FindHolder(GVar variable)
    {
        List<Variables> holders = [];
        Scenes.FindAll(holders);
        return holders.FindLast(holder => holder.vars.Contains(variable));
    }
}

/// <summary>A value that a kind of event supplies.</summary>
public readonly record struct ParameterReference(ParameterType Type, string Label);
