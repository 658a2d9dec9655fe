namespace Ferrow;

public sealed record InputControl(string Device, string Name);
