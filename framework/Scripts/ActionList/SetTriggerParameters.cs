namespace TLW;

/// <summary>Fills the parameters of a trigger's asset before the trigger runs it.</summary>
public class SetTriggerParameters : SetParametersBase
{
    private TLW_Trigger? _ownTrigger;

    public override void OnEnable()
    {
        _ownTrigger = GameObject.Get<TLW_Trigger>();
        EventManager.OnRunTrigger += OnRunTrigger;
    }

    public override void OnDisable() => EventManager.OnRunTrigger -= OnRunTrigger;

    private void OnRunTrigger(TLW_Trigger trigger, GameObject? collidingObject)
    {
        if (trigger.GameObject != GameObject)
            return;
        if (trigger.source != ActionListSource.AssetFile || trigger.assetFile is not { NumParameters: > 0 } asset)
            return;

        // The values are for the object's first trigger; other triggers get them only if their asset has as many parameters.
        if (trigger != _ownTrigger && _ownTrigger?.assetFile is { } ownAsset && ownAsset.NumParameters != asset.NumParameters)
            return;
        AssignParameterValues(trigger);
    }
}
