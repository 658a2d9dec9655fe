namespace Ink;

/// <summary>A variable that lives as long as its tunnel or function; its name is a number of the <see cref="NameTable"/>.</summary>
internal struct TemporaryVariable
{
    public int Name;
    public Value Value;
}
