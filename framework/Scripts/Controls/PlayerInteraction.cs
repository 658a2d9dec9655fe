namespace TLW;

/// <summary>How a click on a hotspot becomes an interaction.</summary>
public class PlayerInteraction : Component
{
}
