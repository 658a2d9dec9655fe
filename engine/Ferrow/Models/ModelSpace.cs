using System.Numerics;

namespace Ferrow;

/// <summary>From glTF's conventions to the engine's. glTF is right-handed: mirroring x keeps a model's front at +z.</summary>
internal static class ModelSpace
{
    private static readonly Matrix4x4 _mirror = Matrix4x4.CreateScale(-1, 1, 1);

    public static Vector3 Mirror(Vector3 vector) => vector with { X = -vector.X };

    public static Quaternion Mirror(Quaternion rotation) => new(rotation.X, -rotation.Y, -rotation.Z, rotation.W);

    public static Matrix4x4 Mirror(Matrix4x4 matrix) => _mirror * matrix * _mirror;

    /// <summary>glTF's colour factors are linear; the engine's colours are gamma-encoded, like its textures.</summary>
    public static Vector4 ToDisplayColor(Vector4 linear) => new(Encode(linear.X), Encode(linear.Y), Encode(linear.Z), linear.W);

    private static float Encode(float linear) => MathF.Pow(MathF.Max(linear, 0), 1 / 2.2f);
}
