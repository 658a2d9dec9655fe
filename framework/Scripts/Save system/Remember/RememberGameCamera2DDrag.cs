/*
 * Copies the camera's position and DeltaPosition into a record and sets both again on load, so
 * that a drag's momentum is restored along with the place. Without a GameCamera2DDrag on the
 * object it saves an empty text and loads nothing.
 */
namespace TLW;

/// <summary>Saves a draggable 2D camera's position and momentum.</summary>
public class RememberGameCamera2DDrag : Remember
{
    private GameCamera2DDrag? Camera => GameObject.Get<GameCamera2DDrag>();

    public override string SaveData()
    {
        if (Camera is not { } camera)
            return "";

        // Read once, so that both coordinates come from the same position.
        Vector2 position = camera.GetPosition();
        return Write(
            new GameCamera2DDragData
            {
                positionX = position.X,
                positionY = position.Y,
                deltaPositionX = camera.DeltaPosition.X,
                deltaPositionY = camera.DeltaPosition.Y,
            }
        );
    }

    public override void LoadData(string stringData)
    {
        if (Camera is not { } camera || Read<GameCamera2DDragData>(stringData) is not { } data)
            return;

        camera.SetPosition(new Vector2(data.positionX, data.positionY));
        camera.DeltaPosition = new Vector2(data.deltaPositionX, data.deltaPositionY);
    }
}
