using System.Numerics;

namespace Ferrow.Window;

/// <summary>How an item of the draw list uses its texture.</summary>
internal static class TextureUse
{
    /// <summary>Up to this many texels a pixel, the sampler reads the full-size level alone.</summary>
    private const float MostTexelsWithoutMipmaps = 2;

    /// <summary>True if the texture is shown at less than half its size somewhere, or in perspective.</summary>
    public static bool NeedsMipmaps(DrawList list, in DrawItem item)
    {
        if (item.Depth != DepthMode.None)
            return true;
        var size = new Vector2(item.Texture!.Width, item.Texture.Height);
        ReadOnlySpan<DrawVertex> vertices = list.Vertices;
        ReadOnlySpan<int> indices = list.Indices.Slice(item.FirstIndex, item.IndexCount);
        for (int i = 0; i < indices.Length; i += 3)
        {
            DrawVertex middle = vertices[indices[i + 1]];
            if (IsMinified(vertices[indices[i]], middle, size) || IsMinified(middle, vertices[indices[i + 2]], size))
                return true;
        }
        return false;
    }

    private static bool IsMinified(in DrawVertex from, in DrawVertex to, Vector2 textureSize)
    {
        float pixels = Vector2.Distance(from.Position, to.Position);
        float texels = ((to.Coordinate - from.Coordinate) * textureSize).Length();
        return pixels > 0 && texels > pixels * MostTexelsWithoutMipmaps;
    }
}
