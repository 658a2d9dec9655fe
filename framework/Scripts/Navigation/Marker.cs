namespace TLW;

/// <summary>A place in a scene, with the direction to face there.</summary>
public class Marker : Component
{
}
