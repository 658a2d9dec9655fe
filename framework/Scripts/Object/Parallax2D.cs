namespace TLW;

/// <summary>Moves a layer of a 2D scene with the camera, slower or faster than what it shows.</summary>
public class Parallax2D : Component
{
    public void UpdateOffset() => throw new NotImplementedException();
}
