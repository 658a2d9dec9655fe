namespace TLW;

/// <summary>Brightens an object while its hotspot is selected.</summary>
public class Highlight : Component
{
    public void _Update() => throw new NotImplementedException();
}
