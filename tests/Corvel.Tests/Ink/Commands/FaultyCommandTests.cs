/*
 * Plays faulty command lines and checks that a fault is reported without holding up the story.
 * Each case puts the faulty line and a "$log(next)" into one section, so the second line shows
 * whether the section went on. Afterwards the game must be back in ordinary gameplay, with no
 * situation left open.
 */
namespace Corvel.Tests;

public sealed class FaultyCommandTests : CommandTest
{
    /// <summary>
    /// The pop and restore cases fail because every case starts in a new run where nothing has been
    /// pushed or stored. Achievement names are matched with their case, so "finished" misses
    /// "Finished". A list item is looked for without its underscore, and the message quotes both
    /// forms, Anna and _Anna.
    /// </summary>
    [Theory]
    [InlineData("$move(p, Gate, async, run)", "Unused parameter: \"run\"")]
    [InlineData("$move(Cy, Gate)", "\"Cy\" is not in scene \"Yard\"")]
    [InlineData("$move([null])", "\"[null]\" is not in scene \"Yard\"")]
    [InlineData("$moveToPlayer(Keeper)", "Character \"Keeper\" must be a player")]
    [InlineData("$posX(Lamp, 1)", "Stop playing to automatically add a RememberTransform component to Game object \"Lamp\"")]
    [InlineData(
        "$teleport(Lamp, Gate)",
        "Stop playing to automatically add a RememberTransform component to Game object \"Lamp\""
    )]
    [InlineData("$speakPosX(Keeper, 1)", "Character \"Keeper\" has no speech menu placement")]
    [InlineData("$face(p, Left, now)", "Invalid instant param: \"now\"")]
    [InlineData("$faceObject()", "Invalid param count")]
    [InlineData("$faceStack(pop)", "No facing direction has been pushed")]
    [InlineData("$item(_Rope, )", "Missing add/remove param")]
    [InlineData("$itemsAssignAll(sorted)", "Invalid random param: \"sorted\"")]
    [InlineData("$achievement(finished)", "String \"finished\" not found in range")]
    [InlineData("$show(Lamp, Door)", "\"Door\" is a Hotspot, did you mean to use the HotspotCommand to turn it on/off?")]
    [InlineData("$hide(Smoke)", "\"Smoke\" is a ParticleSystem, did you mean to use the ParticlesCommand to turn it on/off?")]
    [InlineData("$sit(CloseUp, slowly)", "Unused parameter: \"slowly\"")]
    [InlineData("$menu(Show, Pause)", "Menu \"Pause\" is a modal menu and must be handled using NavigateToCommand")]
    [InlineData("$navigateTo(Inventory)", "Menu \"Inventory\" is not a modal menu and must be handled using MenuCommand")]
    [InlineData(
        "$hotspot(Door, Off, Ghost)",
        "Stop playing to automatically add a RememberVisibility component to Game object \"Ghost\""
    )]
    [InlineData("$hotspotRename(Door, open)", "No HotspotRename component found on hotspot \"Door\" matching name \"open\"")]
    [InlineData("$audioSnapshot(pop, 1)", "No audio snapshot has been pushed")]
    [InlineData("$nextScene(_Yard)", "Trying to enter the currently active scene (Yard)")]
    [InlineData("$nextPlayer(_Ann, true)", "Trying to switch to the currently active player (Ann)")]
    [InlineData(
        "$nextPlayer(_Anna, true)",
        "Unrecognized player name: Anna. The parameter \"_Anna\" must be an item of the story's list _player"
    )]
    [InlineData("$playerPos(restore)", "No CutsceneOriginData set")]
    [InlineData("$playerButton(Bo, blink)", "Invalid attention param: \"blink\"")]
    public void A_faulty_line_is_logged_and_the_section_goes_on(string line, string message)
    {
        // Set before playing, since an error is the expected outcome here.
        Run.AllowsErrors = true;
        Run.Play(line, "$log(next)");
        // The whole list is compared, so a second error from the same line would fail too. The
        // ending names the knot and quotes the line as it was written.
        Assert.Equal([$"{message} (playTestLines: \"{line}\")"], Run.Errors);
        Assert.Equal(["next"], Run.Messages);
        // A line that broke off halfway could leave the situation open and the player without
        // control.
        Assert.False(RuntimeInk.GetIsSituation());
        Assert.True(KickStarter.stateHandler.IsInGameplay());
    }
}
