namespace Ink;

/// <summary>A variable local to a tunnel or function; its name is an index into the <see cref="NameTable"/>.</summary>
internal struct TemporaryVariable
{
    public int Name;
    public Value Value;
}
