using System.Diagnostics.CodeAnalysis;

namespace Ferrow;

public static class Existence
{
    public static bool Alive([NotNullWhen(true)] this FerrowObject? it) => throw null!;
    public static T? OrNull<T>(this T? it) where T : FerrowObject => throw null!;
}
