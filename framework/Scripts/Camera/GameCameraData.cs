namespace TLW;

/// <summary>What a camera shows at one moment: where it stands and through which lens it looks.</summary>
public readonly record struct GameCameraData
{
    /// <summary>By how many degrees the cursor turns the view of a camera that it influences, for each unit of influence.</summary>
    private const float DegreesPerOffset = 5;

    public GameCameraData(MainCamera mainCamera)
    {
        position = mainCamera.Transform.Position;
        rotation = mainCamera.Transform.Rotation;
        focalDistance = mainCamera.GetFocalDistance();
        isOrthographic = mainCamera.Camera.IsOrthographic;
        fieldOfView = mainCamera.Camera.FieldOfView;
        orthographicSize = mainCamera.Camera.OrthographicSize;
    }

    public GameCameraData(_Camera camera)
    {
        position = camera.CameraTransform.Position;
        rotation = camera.CameraTransform.Rotation;
        focalDistance = camera.focalDistance;
        isOrthographic = camera.Camera.IsOrthographic;
        fieldOfView = camera.Camera.FieldOfView;
        orthographicSize = camera.Camera.OrthographicSize;
        is2D = camera.Is2D();

        if (is2D)
            perspectiveOffset = camera.GetPerspectiveOffset();

        Vector2 offset = camera.CreateRotationOffset();
        if (isOrthographic || !is2D && camera.CursorOffsetForcesTranslation)
        {
            position += camera.Transform.Right * offset.X + camera.Transform.Up * offset.Y;
        }
        else if (is2D)
        {
            perspectiveOffset += offset;
        }
        else
        {
            rotation *= Maths.Rotation(new Vector3(-offset.Y, offset.X, 0) * DegreesPerOffset);
        }
    }

    public Vector3 position { get; init; }
    public Quaternion rotation { get; init; }
    public bool isOrthographic { get; init; }
    public float fieldOfView { get; init; }
    public float orthographicSize { get; init; }
    public float focalDistance { get; init; }
    public bool is2D { get; init; }

    /// <summary>How far a flat scene's lens is shifted.</summary>
    public Vector2 perspectiveOffset { get; init; }

    /// <summary>The view on the way from this one to another.</summary>
    public GameCameraData CreateMix(in GameCameraData otherData, float otherDataWeight, bool lerpRotation)
    {
        if (otherDataWeight <= 0)
            return this;
        if (otherDataWeight >= 1)
            return otherData;

        return otherData with
        {
            position = Vector3.Lerp(position, otherData.position, otherDataWeight),
            rotation = lerpRotation
                ? Maths.Lerp(rotation, otherData.rotation, otherDataWeight)
                : Maths.Slerp(rotation, otherData.rotation, otherDataWeight),
            fieldOfView = Maths.Lerp(fieldOfView, otherData.fieldOfView, otherDataWeight),
            orthographicSize = Maths.Lerp(orthographicSize, otherData.orthographicSize, otherDataWeight),
            focalDistance = Maths.Lerp(focalDistance, otherData.focalDistance, otherDataWeight),
            perspectiveOffset = otherData.is2D
                ? Vector2.Lerp(perspectiveOffset, otherData.perspectiveOffset, otherDataWeight)
                : Vector2.Zero,
        };
    }
}
