using System.Numerics;

namespace Ferrow;

/// <summary>A skinned mesh that deforms a picture: its vertices, triangles and bone weights.</summary>
internal sealed class SkeletonMesh
{
    /// <summary>In pixels from the picture's bottom left.</summary>
    public List<Vector2> Points = [];
    public List<int> Triangles = [];
    public List<SkeletonMeshBone> Bones = [];

    /// <summary>The bone weights of a vertex; the slot's own bone if no other has a weight.</summary>
    /// <param name="place">The point in the space of the slot's bone.</param>
    internal SkeletonWeight[] FindWeights(
        SkeletonData data,
        int point,
        int slotBone,
        Vector2 place,
        ReadOnlySpan<Matrix3x2> bones
    )
    {
        Vector2 inSkeleton = Vector2.Transform(place, bones[slotBone]);
        float sum = 0;
        List<SkeletonWeight> pulls = [];
        foreach (SkeletonMeshBone bone in Bones)
        {
            if (bone.Weights.Count != Points.Count)
                throw new FormatException(
                    $"{bone.Name}: {Points.Count} weights are needed, one for each point, not {bone.Weights.Count}"
                );
            float weight = bone.Weights[point];
            if (weight <= 0)
                continue;
            int index = data.FindBone(bone.Name);
            if (!Matrix3x2.Invert(bones[index], out Matrix3x2 toBone))
                throw new FormatException($"{bone.Name}: a bone with a scale of 0 cannot hold a mesh");
            pulls.Add(new SkeletonWeight(index, weight, Vector2.Transform(inSkeleton, toBone)));
            sum += weight;
        }
        return sum == 0
            ? [new SkeletonWeight(slotBone, 1, place)]
            : [.. pulls.Select(pull => pull with { Share = pull.Share / sum })];
    }
}
