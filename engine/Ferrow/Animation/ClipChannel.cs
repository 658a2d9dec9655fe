namespace Ferrow;

/// <summary>An animation channel: the curve for one property of one object.</summary>
internal sealed record ClipChannel(string Path, ClipProperty Property, Curve Curve);
