namespace TLW;

/// <summary>What music and ambience have in common: a queue of tracks that cross-fade.</summary>
public abstract class Soundtrack : Sound
{
}
