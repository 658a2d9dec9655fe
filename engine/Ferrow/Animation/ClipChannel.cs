namespace Ferrow;

/// <summary>One number of one object, and how a clip moves it.</summary>
internal sealed record ClipChannel(string Path, ClipProperty Property, Curve Curve);
