namespace Ferrow;

/// <summary>How a movement goes on from one key to the next.</summary>
internal enum KeyCurve
{
    /// <summary>Flows through the keys and comes to rest only where the movement turns round, begins or ends.</summary>
    Smooth,

    /// <summary>At rest at both keys.</summary>
    Ease,

    /// <summary>Starts softly and arrives at full speed.</summary>
    In,

    /// <summary>Starts at full speed and ends softly.</summary>
    Out,

    /// <summary>At an even pace.</summary>
    Linear,

    /// <summary>Stands still until the next key.</summary>
    Hold,
}
