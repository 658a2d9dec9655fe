namespace TLW;

/// <summary>The game's background noise.</summary>
public class Ambience : Soundtrack { }
