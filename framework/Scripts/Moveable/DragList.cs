/*
 * Bundles the settings of one action list so that scene lists and assets can be checked and run
 * alike. Moveable_Drag builds a value from its fields whenever it needs one, then calls
 * RunUnlessRunning for movement or Run for a drop. Run hands the draggable to the chosen parameter
 * first and starts the list after that.
 */
namespace TLW;

/// <summary>An action list that a draggable runs when it is grabbed, moved or dropped: one in the scene or an asset.</summary>
/// <param name="ParameterIndex">The object parameter that receives the draggable; -1 for none.</param>
internal readonly record struct DragList(
    ActionListSource Source,
    ActionList? SceneList,
    ActionListAsset? Asset,
    int ParameterIndex
)
{
    /// <summary>
    /// A missing list gives null, which does not equal PauseGameplay, so the answer is false.
    /// </summary>
    public bool PausesGameplay => (IsAsset ? Asset?.actionListType : SceneList?.actionListType) == ActionListType.PauseGameplay;

    private bool IsAsset => Source == ActionListSource.AssetFile;

    private bool IsRunning =>
        IsAsset
            ? KickStarter.actionListAssetManager.IsListRunning(Asset)
            : KickStarter.actionListManager.IsListRunning(SceneList);

    /// <summary>
    /// Movement asks for this on every update, so without the check the list would be restarted
    /// again and again.
    /// </summary>
    public void RunUnlessRunning(DragBase draggable)
    {
        if (!IsRunning)
            Run(draggable);
    }

    public void Run(DragBase draggable)
    {
        // A draggable on the deactivated layer runs no list.
        if (draggable.GameObject.Layer == HotspotLayers.Deactivated)
            return;
        if (IsAsset && Asset.Alive())
        {
            if (FindParameter(Asset.GetParameters()) is { } parameter)
                SetAssetParameter(parameter, draggable);
            Asset.Interact();
        }
        else if (!IsAsset && SceneList.Alive())
        {
            FindParameter(SceneList.parameters)?.SetValue(draggable.GameObject);
            SceneList.Interact();
        }
    }

    /// <summary>
    /// The index is a place in the list, not an ID. With -1, an index past the end or a parameter
    /// of another type the result is null, and the list runs without receiving the draggable.
    /// </summary>
    private ActionParameter? FindParameter(List<ActionParameter>? parameters) =>
        parameters?.ElementAtOrDefault(ParameterIndex) is { parameterType: ParameterType.GameObject } parameter
            ? parameter
            : null;

    private void SetAssetParameter(ActionParameter parameter, DragBase draggable)
    {
        // With a ConstantID the parameter gets the number along with the object. Without one it
        // still gets the object, and the warning follows.
        if (draggable.GameObject.Get<ConstantID>() is { } id)
        {
            parameter.SetValue(draggable.GameObject, id.constantID);
            return;
        }
        parameter.SetValue(draggable.GameObject);
        TLWDebug.LogWarning(
            $"Cannot set the value of parameter {ParameterIndex} ('{parameter.label}') as {draggable.Name} has no Constant ID component.",
            draggable
        );
    }
}
