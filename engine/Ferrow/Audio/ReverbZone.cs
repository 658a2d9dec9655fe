using System.Numerics;

namespace Ferrow;

/// <summary>An area with reverb: full within the inner radius, fading out towards the outer one.</summary>
public class ReverbZone : Component
{
    /// <summary>The radius within which the listener hears the full reverb.</summary>
    public float Inner { get; set; } = 10;

    /// <summary>The radius at which the reverb has faded out.</summary>
    public float Outer { get; set; } = 15;

    /// <summary>The amount of reverb, 0 to 1.</summary>
    public float Strength { get; set; } = 0.3f;

    internal override void EngineEnable() => GameRun.Current.Sound.Zones.Join(this);

    internal override void EngineDisable() => GameRun.Current.Sound.Zones.Leave(this);

    internal float StrengthAt(Vector3 ear)
    {
        float distance = Vector3.Distance(Transform.Position, ear);
        if (distance >= Outer)
            return 0;
        return distance <= Inner ? Strength : Strength * (Outer - distance) / (Outer - Inner);
    }
}
