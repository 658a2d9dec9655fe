namespace TLW;

/// <summary>A direction around a third-person camera's focal point, in degrees. A positive pitch looks down.</summary>
internal readonly record struct Orbit(float Spin, float Pitch);

/// <summary>The spin and pitch ranges of a third-person camera, and the conversion of directions to angles within them.</summary>
internal sealed class OrbitLimits(GameCameraThirdPerson camera)
{
    /// <summary>Input towards a limit fades out from this share of the way there.</summary>
    private const float FadeStart = 0.9f;

    private float LowSpin => camera.minSpin + camera.spinLimitOffset;
    private float HighSpin => camera.maxSpin + camera.spinLimitOffset;
    private float MiddleSpin => (LowSpin + HighSpin) / 2;

    public float ClampSpin(float spin) => camera.doLimitSpin ? _Camera.ConstrainAxis(spin, new Vector2(LowSpin, HighSpin)) : spin;

    /// <summary>
    /// Clamps the pitch. With edge curvature the allowed pitch narrows towards the spin limits, and what is cut off the pitch
    /// turns the spin back towards the middle, so the view slides along a rounded boundary.
    /// </summary>
    public Orbit ClampAngles(Orbit orbit)
    {
        float pitch = ClampPitch(orbit.Pitch);
        float fromMiddle = orbit.Spin - MiddleSpin;
        float halfRange = (HighSpin - LowSpin) / 2;
        float edgeWidth = halfRange * Math.Clamp(camera.edgeCurvature, 0, 1);
        float intoEdge = MathF.Abs(fromMiddle) - (halfRange - edgeWidth);
        if (!camera.doLimitSpin || edgeWidth <= 0 || intoEdge <= 0)
            return orbit with { Pitch = pitch };

        float narrowing = camera.edgeCurve.At(intoEdge / edgeWidth);
        float middlePitch = (camera.minPitch + camera.maxPitch) / 2;
        Vector2 range = new(
            Maths.Lerp(camera.minPitch, middlePitch, narrowing),
            Maths.Lerp(camera.maxPitch, middlePitch, narrowing)
        );
        float allowed = _Camera.ConstrainAxis(pitch, range);
        return new Orbit(orbit.Spin - MathF.Sign(fromMiddle) * MathF.Abs(pitch - allowed), allowed);
    }

    /// <summary>Turns by some degrees, slowing down near a limit instead of hitting it at full speed.</summary>
    public Orbit Turn(Orbit from, float spin, float pitch)
    {
        if (camera.doLimitSpin)
            spin = Fade(spin, (from.Spin - MiddleSpin) / (HighSpin - MiddleSpin));
        pitch = Fade(pitch, from.Pitch > 0 ? from.Pitch / camera.maxPitch : -from.Pitch / camera.minPitch);
        return ClampAngles(new Orbit(ClampSpin(from.Spin + spin), from.Pitch + pitch));
    }

    /// <summary>The heading of a direction; <paramref name="right"/> decides to which side of the world's forward it lies.</summary>
    public float GetSpinAngle(Vector3 direction, Vector3 right)
    {
        float spin = Maths.Angle(direction with { Y = 0 }, Vector3.UnitZ);
        if (right.Z > 0)
            spin = -spin;
        if (!camera.doLimitSpin)
            return spin;
        if (IsWithinSpinLimits(spin - 360))
            return spin - 360;
        return IsWithinSpinLimits(spin + 360) ? spin + 360 : ClampSpin(spin);
    }

    public float GetPitchAngle(Transform view)
    {
        Vector3 right = (view.Right with { Y = 0 }) * (view.Up.Y < 0 ? -1 : 1);
        float angle = Maths.Angle(Vector3.Cross(right, Vector3.UnitY), view.Forward);
        return ClampPitch(view.Forward.Y < 0 ? angle : -angle);
    }

    public float GetPitchAngle(Vector3 direction) => ClampPitch(Maths.Angle(direction, Vector3.UnitY) - 90);

    private float ClampPitch(float pitch) => _Camera.ConstrainAxis(pitch, new Vector2(camera.minPitch, camera.maxPitch));

    private bool IsWithinSpinLimits(float spin) => spin > LowSpin && spin < HighSpin;

    /// <param name="share">Where the angle is: -1 at its lower limit, 1 at its upper one.</param>
    private static float Fade(float step, float share) =>
        step * share > 0 ? Maths.Lerp(step, 0, (MathF.Abs(share) - FadeStart) / (1 - FadeStart)) : step;
}
