namespace TLW;

/// <summary>One interaction of a hotspot. Not built yet.</summary>
public class Button { }
