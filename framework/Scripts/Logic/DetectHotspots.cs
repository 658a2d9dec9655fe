namespace TLW;

/// <summary>Finds the hotspots near its player.</summary>
public class DetectHotspots : Component
{
    public void _Update() { }
}
