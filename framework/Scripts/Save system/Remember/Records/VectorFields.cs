namespace TLW;

/// <summary>The records store each component of a vector in a field of its own.</summary>
internal static class VectorFields
{
    public static void Split(this Vector3 vector, out float x, out float y, out float z)
    {
        x = vector.X;
        y = vector.Y;
        z = vector.Z;
    }
}
