namespace Ferrow;

/// <summary>
/// A bone's animation relative to its set-up pose: keyed positions and angles are added, scales are multiplied.
/// </summary>
internal sealed class BoneMotion
{
    public string Name = "";
    public List<PoseKey> Keys = [];
}
