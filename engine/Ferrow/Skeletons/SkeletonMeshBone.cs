namespace Ferrow;

/// <summary>A bone's weights on all points of a mesh.</summary>
internal sealed class SkeletonMeshBone
{
    public string Name = "";
    public List<float> Weights = [];
}
