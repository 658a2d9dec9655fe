namespace TLW;

/// <summary>A draggable camera's position and momentum.</summary>
public class GameCamera2DDragData : RememberData
{
    public float positionX;
    public float positionY;
    public float deltaPositionX;
    public float deltaPositionY;
}
