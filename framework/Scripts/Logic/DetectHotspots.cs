namespace TLW;

/// <summary>Finds the hotspots near its player. Not built yet.</summary>
public class DetectHotspots : Component
{
    public void _Update() { }
}
