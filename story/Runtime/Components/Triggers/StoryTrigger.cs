namespace Corvel;

/// <summary>
/// A trigger that <see cref="RuntimeSceneLogic"/> activates when it fires. It has no actions of its own, tests positions instead
/// of needing physics bodies, and also reacts during cutscenes.
/// </summary>
public abstract class StoryTrigger : TLW_Trigger
{
    protected StoryTrigger()
    {
        source = ActionListSource.AssetFile;
        actionListType = ActionListType.RunInBackground;
        triggerReacts = TriggerReacts.DuringCutscenesAndGameplay;
        detectionMethod = TriggerDetectionMethod.TransformPosition;
    }
}
