using System.Runtime.CompilerServices;

namespace Corvel;

/// <summary>Lets the story action add the section and line to an exception that it rethrows.</summary>
public static class ExceptionExtensions
{
    /// <summary>Replaces an exception's message, so that it can be rethrown with its type and stack trace intact.</summary>
    public static void SetMessage(this Exception exception, string message)
    {
        ArgumentNullException.ThrowIfNull(exception);
        MessageOf(exception) = message;
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_message")]
    private static extern ref string? MessageOf(Exception exception);
}
