namespace Corvel;

/// <summary>Changes a character's footstep material and sorting map, through the library list "_OnGroundTrigger".</summary>
public sealed class GroundTrigger : StoryTrigger
{
    /// <summary>"[SceneDefault]" stands for the scene's own material.</summary>
    public string footstepMaterial = "Grass";
    public SortingMap? sortingMap;

    /// <summary>Saved games do not hold the footstep material.</summary>
    protected override bool FiresAfterLoad => true;

    public void Activate(string material, GameObject? collidingObject)
    {
        ActionListAsset list = SettingsResolver.GetActionList(KnownActionList._OnGroundTrigger);
        ActionListUtils.SetParameter(list, "CollisionObject", collidingObject);
        ActionListUtils.SetParameter(list, "SortingMap", sortingMap?.GameObject);
        ActionListUtils.SetParameter(list, "FootstepMaterial", Resolve(material));
        ActionListUtils.Run(list);
    }

    internal static string Resolve(string material) =>
        material == LibraryConstants.TriggerSceneDefaultFootstepSound
            ? SettingsResolver.CurrentSceneData.SceneInfo.FootstepMaterial
            : material;
}
