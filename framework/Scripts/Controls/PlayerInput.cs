namespace TLW;

/// <summary>What the player does with mouse, touch, keys and controller in this frame.</summary>
public class PlayerInput : Component
{
}
