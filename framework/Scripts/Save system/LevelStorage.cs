namespace TLW;

/// <summary>What the scenes looked like when they were left.</summary>
public class LevelStorage : Component
{
}
