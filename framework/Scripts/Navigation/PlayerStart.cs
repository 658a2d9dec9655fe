namespace TLW;

/// <summary>A place where the player can enter a scene.</summary>
public class PlayerStart : Marker
{
    public _Camera? cameraOnStart;
}
