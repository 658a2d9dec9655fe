namespace TLW;

/// <summary>Brightens an object while its hotspot is selected. Not built yet.</summary>
public class Highlight : RegisteredComponent
{
    public void _Update() { }
}
