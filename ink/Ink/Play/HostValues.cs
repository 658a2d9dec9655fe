/*
 * Maps story kinds to host types with one switch and host types to story kinds with another. A
 * kind without a host type becomes null, while a host object that fits no case raises an
 * ArgumentException.
 */
namespace Ink;

/// <summary>Converts story values to host objects and back.</summary>
internal static class HostValues
{
    /// <summary>
    /// Boxed once, so that handing a truth value to the host allocates nothing.
    /// </summary>
    private static readonly object _true = true;
    private static readonly object _false = false;

    /// <summary>
    /// HostForm is preferred where a value has one; otherwise the number is boxed or the path built
    /// anew.
    /// </summary>
    public static object? ToHost(in Value value, CompiledStory story) =>
        value.Kind switch
        {
            ValueKind.Truth => value.Truth ? _true : _false,
            ValueKind.Whole => value.HostForm ?? value.Whole,
            ValueKind.Fraction => value.HostForm ?? value.Fraction,
            ValueKind.Target => value.HostForm ?? new StoryPath(story.Map.PathOf(story.Places[value.Number])),
            ValueKind.Text => value.Text,
            ValueKind.List => value.List,
            _ => null,
        };

    /// <summary>
    /// A failed condition leads on to the exception: for NaN, for a double such as 1e300, which is
    /// infinite as a float, or for a path that the story lacks.
    /// </summary>
    public static Value FromHost(object? value, CompiledStory story) =>
        value switch
        {
            null => default,
            bool truth => Value.Of(truth),
            int whole => Value.Of(whole).With(value),
            float fraction when float.IsFinite(fraction) => Value.Of(fraction).With(value),
            double fraction when float.IsFinite((float)fraction) => Value.Of((float)fraction),
            string text => Value.Of(text),
            InkList list => Value.Of(ListOf(list, story.Lists)),
            StoryPath path when story.Map.TryFind(path.Text, StoryMap.Root, out Place place) => Value.TargetOf(place.Container),
            _ => throw new ArgumentException($"A story cannot hold {value} ({value.GetType()})", nameof(value)),
        };

    /// <summary>A list from another story, such as a second instance of the same file, is converted by item names.</summary>
    private static InkList ListOf(InkList list, ListDefinitions lists) =>
        list.Definitions == lists
            ? list
            : lists.Make(
                list.Items.Select(item => list.Definitions.ItemAt(item).ToString()),
                list.Origins.Select(list.Definitions.NameOf)
            );
}
