namespace TLW;

/// <summary>A row of points that characters walk along.</summary>
public class Paths : Component
{
}
