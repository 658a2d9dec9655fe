namespace Ferrow;

/// <summary>How a bone leaves its set-up pose: the keys' places and angles are added to it, their scales multiply it.</summary>
internal sealed class BoneMotion
{
    public string Name = "";
    public List<PoseKey> Keys = [];
}
