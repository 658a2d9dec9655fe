namespace Corvel;

/// <summary>Saves the current animation of the skeleton on its object, and restores it as a pose that does not loop.</summary>
public sealed class RememberSpineAnimation : Remember
{
    private SkeletonAnimation Skeleton => Find.Component<SkeletonAnimation>(GameObject);

    public override string SaveData() =>
        Serializer.SaveScriptData<SpineAnimationData>(
            new SpineAnimationData { objectID = constantID, clipName = Skeleton.Entry?.Clip.Name ?? "" }
        );

    public override void LoadData(string stringData)
    {
        string? clipName = Serializer.LoadScriptData<SpineAnimationData>(stringData)?.clipName;
        if (!string.IsNullOrWhiteSpace(clipName))
            SpineCommand.PlayAnimation(Skeleton, clipName);
    }
}

public sealed class SpineAnimationData : RememberData
{
    public string clipName = "";
}
