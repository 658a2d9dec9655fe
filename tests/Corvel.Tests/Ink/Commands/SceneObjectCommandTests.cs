/*
 * Plays lines that switch scene objects on and off and checks the components afterwards:
 * renderers, hotspots and their interactions, triggers and the navigation mesh. Where a line may
 * touch several objects, Those gathers the names that pass a test into one string, so a case
 * states the whole expected set and also catches an object that changed by mistake.
 */
namespace Corvel.Tests;

public sealed class SceneObjectCommandTests : CommandTest
{
    /// <summary>
    /// Lamp and Flame are visible at the start and Ghost is not. $hide and $toggle on Lamp take
    /// Flame along, while the object named in $hotspot is switched alone, which leaves Flame
    /// visible.
    /// </summary>
    [Theory]
    [InlineData("", "$hide(Lamp)")]
    [InlineData("Lamp,Flame,Ghost", "$hide(Lamp)", "$show(Lamp, Ghost)")]
    [InlineData("Ghost", "$toggle(Lamp, Ghost)")]
    [InlineData("Flame", "$hotspot(Door, Off, Lamp)")]
    [InlineData("Lamp,Flame", "$hotspot(Door, Off, Lamp)", "$hotspot(Door, Toggle, Lamp)")]
    public void Visibility_commands_show_and_hide_the_named_objects(string visible, params string[] lines)
    {
        Run.Play(lines);
        Assert.Equal(visible, Those(name => Get<Renderer>(name).Enabled, "Lamp", "Flame", "Ghost"));
    }

    /// <summary>
    /// Both hotspots start switched on. Region West reaches Door but not Well, so HotspotsOn brings
    /// back only Door after both were turned off.
    /// </summary>
    [Theory]
    [InlineData("Well", "$hotspot(Door, Off)")]
    [InlineData("Door", "$hotspot(Well, toggle)")]
    [InlineData("Door,Well", "$hotspot(Door, Off)", "$hotspot(Door, On)")]
    [InlineData("Well", "$region(West, HotspotsOff)")]
    [InlineData("Door", "$hotspot(Door, Off)", "$hotspot(Well, Off)", "$region(West, HotspotsOn)")]
    public void Hotspots_are_switched_by_name_or_by_region(string on, params string[] lines)
    {
        Run.Play(lines);
        Assert.Equal(on, Those(name => Get<Hotspot>(name).IsOn(), "Door", "Well"));
    }

    [Fact]
    public void A_hotspot_takes_the_label_of_its_rename()
    {
        Run.Play("$hotspotRename(Door, Open)");
        // The argument "Open" selects a rename whose label is "Open door"; it is not itself the
        // new name.
        Assert.Equal("Open door", Get<Hotspot>("Door").GetName(0));
    }

    [Fact]
    public void A_hotspot_left_with_one_interaction_needs_one_click()
    {
        Hotspot door = Get<Hotspot>("Door");
        Run.Play("$hotspotInteraction(Door, Use, off)");
        // With Use off, icon 0 is the only enabled button left, and oneClick has to follow that
        // count in both directions: true at one button, false again when Use returns.
        Assert.Equal([0], door.useButtons.Where(button => !button.isDisabled).Select(button => button.iconID));
        Assert.True(door.oneClick);
        Run.Play("$hotspotInteraction(Door, Use, on)");
        Assert.False(door.oneClick);
    }

    /// <summary>
    /// Door does have a Use interaction, so the second case fails only because the hotspot is off.
    /// The first message shows the label "Talk to", not the argument "Talk".
    /// </summary>
    [Theory]
    [InlineData("No interaction of type \"Talk to\" found on hotspot \"Door\"", "$hotspotInteraction(Door, Talk, off)")]
    [InlineData("Hotspot Door is inactive", "$hotspot(Door, Off)", "$hotspotInteraction(Door, Use, off)")]
    public void An_interaction_must_exist_on_a_hotspot_that_is_on(string message, params string[] lines)
    {
        Run.AllowsErrors = true;
        Run.Play(lines);
        Assert.StartsWith(message, Assert.Single(Run.Errors));
    }

    [Fact]
    public void A_trigger_is_switched()
    {
        Run.Play("$trigger(Trap, off)");
        Assert.False(Get<TLW_Trigger>("Trap").IsOn());
        Run.Play("$trigger(Trap, on)");
        Assert.True(Get<TLW_Trigger>("Trap").IsOn());
    }

    [Fact]
    public void The_walkable_area_changes()
    {
        NavigationMesh ground = Get<NavigationMesh>("Ground");
        Run.Play("$navMeshHole(Puddle, add)");
        Assert.Equal([Get<PolygonCollider2D>("Puddle")], ground.polygonColliderHoles);
        // The move comes last so that a character walks after the mesh was swapped. Play has to
        // return from it, but where Keeper ends is not checked.
        Run.Play("$navMeshHole(Puddle, remove)", "$navMesh(Porch)", "$move(Keeper, Gate)");
        Assert.Empty(ground.polygonColliderHoles);
        Assert.Same(Get<NavigationMesh>("Porch"), KickStarter.sceneSettings.navMesh);
    }

    /// <summary>
    /// Keeps the order of the names as passed, so expected strings must list them in that order. If
    /// none passes, the result is the empty string, as in the $hide case.
    /// </summary>
    private static string Those(Func<string, bool> isSo, params string[] names) => string.Join(',', names.Where(isSo));
}
