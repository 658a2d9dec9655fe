namespace Corvel;

/// <summary>One cloud of a <see cref="CloudEmitter"/>'s pool.</summary>
public sealed class Cloud : Component
{
    public Vector3 startPos;
    public Vector3 endPos;

    /// <summary>This cloud's extra speed.</summary>
    public float windVariation;

    /// <summary>Visible and moving.</summary>
    public bool isBlowingInTheWind;
}
