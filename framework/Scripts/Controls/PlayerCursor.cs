namespace TLW;

/// <summary>The cursor and the interaction it stands for.</summary>
public class PlayerCursor : Component
{
}
