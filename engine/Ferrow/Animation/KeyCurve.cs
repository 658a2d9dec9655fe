namespace Ferrow;

/// <summary>The interpolation (easing) from one keyframe to the next.</summary>
internal enum KeyCurve
{
    /// <summary>A spline through the keys, slowing to a stop only where the motion reverses, begins or ends.</summary>
    Smooth,

    /// <summary>Eases in and out.</summary>
    Ease,

    /// <summary>Eases in: starts slowly and arrives at full speed.</summary>
    In,

    /// <summary>Eases out: starts at full speed and ends slowly.</summary>
    Out,

    /// <summary>Constant speed.</summary>
    Linear,

    /// <summary>Stepped: holds the value until the next key.</summary>
    Hold,
}
