namespace TLW;

/// <summary>The game's music.</summary>
public class Music : Soundtrack { }
