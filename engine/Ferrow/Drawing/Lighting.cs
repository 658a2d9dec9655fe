using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>The lights of one frame, and diffuse (Lambert) shading by them.</summary>
internal sealed class Lighting
{
    private const float DefaultAmbient = 0.3f;

    private readonly List<Source> _sources = [];
    private Vector3 _ambient;

    public ComponentSet<Light> Lights { get; } = new();

    /// <summary>Reads the lights as they stand now.</summary>
    public void Collect()
    {
        _sources.Clear();
        Vector3? ambient = null;
        foreach (Light light in Lights.Items)
        {
            Vector3 color = new Vector3(light.Color.R, light.Color.G, light.Color.B) * light.Strength;
            float edge = MathF.Cos(float.DegreesToRadians(light.SpotAngle) / 2);
            if (light.Kind == LightKind.Ambient)
                ambient = ambient.GetValueOrDefault() + color;
            else
                _sources.Add(new Source(light.Kind, color, light.Transform.Position, light.Transform.Forward, light.Range, edge));
        }
        _ambient = ambient ?? new Vector3(DefaultAmbient);
    }

    /// <summary>The light that falls on a point of a surface with this unit normal.</summary>
    public Vector3 At(Vector3 point, Vector3 normal)
    {
        Vector3 sum = _ambient;
        foreach (ref readonly Source source in CollectionsMarshal.AsSpan(_sources))
            sum += source.Color * source.ShareAt(point, normal);
        return sum;
    }

    /// <param name="Edge">The cosine of the angle between a spot light's axis and the edge of its cone.</param>
    private readonly record struct Source(
        LightKind Kind,
        Vector3 Color,
        Vector3 Position,
        Vector3 Forward,
        float Range,
        float Edge
    )
    {
        public float ShareAt(Vector3 point, Vector3 normal)
        {
            if (Kind == LightKind.Directional)
                return MathF.Max(0, -Vector3.Dot(normal, Forward));
            float distance = Vector3.Distance(point, Position);
            if (distance >= Range || float.IsNaN(distance))
                return 0;
            Vector3 ray = Maths.Direction(point - Position);
            float fade = 1 - distance * distance / (Range * Range);
            float share = MathF.Max(0, -Vector3.Dot(normal, ray)) * fade * fade;
            if (Kind == LightKind.Point)
                return share;
            float inside = Vector3.Dot(ray, Forward) - Edge;
            return inside <= 0 ? 0 : share * MathF.Min(1, 2 * inside / (1 - Edge));
        }
    }
}
