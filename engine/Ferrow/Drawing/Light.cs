namespace Ferrow;

/// <summary>The shape of a light.</summary>
public enum LightKind
{
    /// <summary>Parallel rays along the object's forward axis, like the sun's.</summary>
    Directional,

    /// <summary>Shines in all directions from the object's position.</summary>
    Point,

    /// <summary>A cone along the object's forward axis.</summary>
    Spot,

    /// <summary>Reaches every surface alike, in place of the dim default ambient light.</summary>
    Ambient,
}

/// <summary>Lights meshes, per vertex and without shadows. Sprites and text are unlit.</summary>
public class Light : Component
{
    /// <summary>Its shape; directional by default.</summary>
    public LightKind Kind { get; set; }

    /// <summary>The colour of the light; its alpha is ignored.</summary>
    public Color Color { get; set; } = new(1, 1, 1);

    /// <summary>The intensity: at 1 a surface that faces the light shows its own colour.</summary>
    public float Strength { get; set; } = 1;

    /// <summary>The distance at which a point or spot light has faded out.</summary>
    public float Range { get; set; } = 10;

    /// <summary>The full opening angle of a spot light.</summary>
    public float SpotAngle { get; set; } = 45;

    internal override void EngineEnable() => GameRun.Current.Painter.Lighting.Lights.Join(this);

    internal override void EngineDisable() => GameRun.Current.Painter.Lighting.Lights.Leave(this);
}
