using System.Diagnostics.CodeAnalysis;

namespace Ferrow;

/// <summary>Checks for destroyed objects: a reference to one is not null, but must be treated as gone.</summary>
public static class Existence
{
    /// <summary>True for an object that is there and has not been destroyed.</summary>
    public static bool Alive([NotNullWhen(true)] this FerrowObject? it) => it is { IsDestroyed: false };

    /// <summary>The object, or null once it has been destroyed: for <c>?.</c> and <c>??</c>.</summary>
    public static T? OrNull<T>(this T? it)
        where T : FerrowObject => it is { IsDestroyed: false } ? it : null;
}
