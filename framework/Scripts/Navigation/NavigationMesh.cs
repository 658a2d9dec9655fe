namespace TLW;

/// <summary>An area that characters can walk on.</summary>
public class NavigationMesh : Component
{
    public void TurnOn() { }
    public void TurnOff() { }
}
