namespace TLW;

/// <summary>What the player holds and has selected.</summary>
public class RuntimeInventory : Component
{
}
