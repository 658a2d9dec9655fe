namespace Ferrow;

/// <summary>A key, button, stick or wheel by its names in map files: "keyboard", "upArrow".</summary>
public sealed record InputControl(string Device, string Name);
