/*
 * Checks the reflection helpers and the normalising of scene markers. Base and Derived exist for
 * the field test, where the wanted field is private to the base class and the object is of the
 * derived one.
 */
namespace Corvel.Tests;

public class ToolUtilsTests
{
    [Fact]
    public void The_reserved_hosts_are_not_among_the_types_that_implement_the_host_interface() =>
        Assert.Equal(
            ["AndroidGameHost", "IGameHost", "NullGameHost", "StandaloneGameHost"],
            ReflectionUtils.GetTypesImplementingInterface(typeof(IGameHost)).Select(type => type.Name).Order()
        );

    [Fact]
    public void A_private_field_of_a_base_class_is_read_and_written_by_name()
    {
        Derived instance = new();
        // Reflection on a derived type does not return private fields of its base, so the helper
        // has to climb the hierarchy to find this one.
        ReflectionUtils.SetFieldValue("_count", instance, ReflectionUtils.GetFieldValue<int>("_count", instance) + 1);

        // The field started at 3 and was raised to 4, and Next returns the value before counting
        // on.
        Assert.Equal(4, instance.Next());
        Assert.Throws<InvalidOperationException>(() => ReflectionUtils.GetFieldValue<int>("_other", instance));
    }

    [Fact]
    public void A_player_start_is_normalised_once()
    {
        using var run = StoryRun.Open(configure: settings => settings.EditorOnlyLayerNr = 9);
        PlayerStart start = Find.Component<PlayerStart>("Start");
        SpriteRenderer renderer = start.GameObject.Add<SpriteRenderer>();
        start.fadeInOnStart = true;

        ComponentUtils.ProcessMarker(start, out bool isFirstUpdated);
        // The second call finds nothing left to change and says so, which lets a caller skip
        // needless work.
        ComponentUtils.ProcessMarker(start, out bool isSecondUpdated);

        Assert.Equal((true, false), (isFirstUpdated, isSecondUpdated));
        // The layer comes from the setting above. The fade set beforehand is switched off by the
        // first call.
        Assert.Equal(
            (9, 1000, ChooseSceneBy.Name, false),
            (start.GameObject.Layer, renderer.Order, start.chooseSceneBy, start.fadeInOnStart)
        );
    }

    private class Base
    {
        private int _count = 3;

        public int Next() => _count++;
    }

    private sealed class Derived : Base;
}
