namespace TLW;

/// <summary>A snapshot of a camera's transform and lens.</summary>
public readonly record struct GameCameraData
{
    /// <summary>The rotation in degrees per unit of cursor influence.</summary>
    private const float DegreesPerOffset = 5;

    /// <summary>A full-frame sensor, which a blend to or from a physical camera takes the other camera to have.</summary>
    private static readonly Lens _standardLens = new(new Vector2(36, 24), Vector2.Zero);

    public GameCameraData(MainCamera mainCamera)
        : this(mainCamera.Camera)
    {
        position = mainCamera.Transform.Position;
        rotation = mainCamera.Transform.Rotation;
        focalDistance = mainCamera.GetFocalDistance();
    }

    public GameCameraData(_Camera camera)
        : this(camera.Camera)
    {
        position = camera.CameraTransform.Position;
        rotation = camera.CameraTransform.Rotation;
        focalDistance = camera.focalDistance;

        // A 2.5D camera moves its vanishing point as a 2D one does. Without an offset, its lens shift stays in force.
        is2D = camera.Is2D() || camera is GameCamera25D && camera.GetPerspectiveOffset() != Vector2.Zero;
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

    private GameCameraData(Camera camera)
    {
        isOrthographic = camera.IsOrthographic;
        fieldOfView = camera.FieldOfView;
        orthographicSize = camera.OrthographicSize;
        usePhysicalProperties = camera.Lens != null;
        (sensorSize, lensShift) = camera.Lens ?? _standardLens;
    }

    public Vector3 position { get; init; }
    public Quaternion rotation { get; init; }
    public bool isOrthographic { get; init; }
    public float fieldOfView { get; init; }
    public float orthographicSize { get; init; }
    public float focalDistance { get; init; }
    public bool is2D { get; init; }

    /// <summary>The lens shift of a 2D camera.</summary>
    public Vector2 perspectiveOffset { get; init; }

    public bool usePhysicalProperties { get; init; }
    public Vector2 sensorSize { get; init; }
    public Vector2 lensShift { get; init; }

    /// <summary>Blends this view towards another. The rotation is interpolated spherically unless told otherwise.</summary>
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
            sensorSize = Vector2.Lerp(sensorSize, otherData.sensorSize, otherDataWeight),
            lensShift = Vector2.Lerp(lensShift, otherData.lensShift, otherDataWeight),
            perspectiveOffset = otherData.is2D
                ? Vector2.Lerp(perspectiveOffset, otherData.perspectiveOffset, otherDataWeight)
                : Vector2.Zero,
        };
    }
}
