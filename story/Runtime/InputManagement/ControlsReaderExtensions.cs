/*
 * Uses the names of the enum members as action names, so the action map needs an equally named
 * action for each value in use.
 */
namespace Corvel;

/// <summary>Reaches the controls reader's actions by <see cref="KnownInput"/> value.</summary>
public static class ControlsReaderExtensions
{
    /// <summary>
    /// Indexed by value, so the values must run from 0 without gaps.
    /// </summary>
    private static readonly string[] _names = Enum.GetNames<KnownInput>();

    public static InputAction? GetInputAction(this ControlsReader reader, KnownInput input) =>
        reader.GetInputAction(_names[(int)input]);

    public static bool IsPressed(this ControlsReader reader, KnownInput input) =>
        reader.GetInputAction(input) is { IsHeld: true };
}
