namespace TLW;

/// <summary>Turns its object to face a game camera (a billboard), and can keep its distance and its size on screen.</summary>
public class AlignToCamera : Component
{
    public _Camera? cameraToAlignTo;
    public AlignType alignType;

    public bool lockDistance = true;

    /// <summary>0 takes the current distance.</summary>
    public float distanceToCamera;

    public bool lockScale;

    /// <summary>The scale for each unit of distance; zero takes it from the current scale.</summary>
    public Vector2 scaleFactor;

    public override void OnWake() => Align();

    public void Align()
    {
        if (cameraToAlignTo.OrNull()?.Transform is { } camera)
        {
            if (alignType == AlignType.CopyFullRotation)
                Transform.Rotation = camera.Rotation;
            else
                Transform.Angles = Transform.Angles with { Y = camera.Angles.Y };
            if (lockDistance)
                KeepDistance(camera);
        }
        if (!lockScale || !cameraToAlignTo.Alive())
            scaleFactor = Vector2.Zero;
    }

    public void CalculateScale()
    {
        if (Maths.Same(scaleFactor, Vector2.Zero) && distanceToCamera > 0)
            scaleFactor = Transform.LocalScale.AsVector2() / distanceToCamera;
    }

    private void KeepDistance(Transform camera)
    {
        Vector3 way = Transform.Position - camera.Position;
        float distance = way.Length();
        if (distanceToCamera <= 0)
        {
            distanceToCamera = distanceToCamera < 0 ? 0 : distance;
            return;
        }

        if (!Maths.Same(distance, distanceToCamera))
            Transform.Position = camera.Position + (distance > 0 ? way / distance : camera.Forward) * distanceToCamera;
        if (!lockScale)
            return;
        CalculateScale();
        if (!Maths.Same(scaleFactor, Vector2.Zero))
            Transform.LocalScale = new Vector3(scaleFactor * distanceToCamera, 0);
    }
}

public enum AlignType
{
    YAxisOnly,
    CopyFullRotation,
}
