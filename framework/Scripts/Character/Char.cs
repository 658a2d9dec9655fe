namespace TLW;

/// <summary>Somebody who walks, talks and is animated.</summary>
public class Char : Component
{
}
