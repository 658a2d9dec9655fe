/*
 * Checks how $sit and $sitEnd start and end a situation. Both work by running an action list, so
 * the constructor listens for lists that begin and notes each situation list in _runs as name,
 * camera, zoom time and delay; tests then compare plain strings. The others look at the situation
 * flag, the audio snapshot, the pending autosave and the story's hooks.
 */
namespace Corvel.Tests;

public sealed class SituationCommandTests : CommandTest
{
    /// <summary>
    /// The test framework builds a new instance for each case, so the list starts empty every time.
    /// </summary>
    private readonly List<string> _runs = [];

    public SituationCommandTests() =>
        EventManager.OnBeginActionList += (list, asset, _, _) =>
        {
            // The "or" belongs to the name pattern, so the parameter check applies to both names.
            // Lists with another name, or without exactly three parameters, are ignored.
            if (asset?.Name is "_SituationStart" or "_SituationEnd" && list.parameters is [var camera, var zoom, var delay])
                _runs.Add(
                    FormattableString.Invariant($"{asset.Name} {camera.gameObject?.Name} {zoom.floatValue} {delay.floatValue}")
                );
        };

    /// <summary>
    /// Without arguments the room's camera and 0.7 are used. While the game is hidden both times
    /// drop to 0, even when the line asks for 1.5.
    /// </summary>
    [Theory]
    [InlineData("$sit()", false, "_SituationStart RoomCamera 0.7 0.4")]
    [InlineData("$sit(CloseUp, 1.5)", false, "_SituationStart CloseUp 1.5 0.4")]
    [InlineData("$sit(CloseUp, 1.5)", true, "_SituationStart CloseUp 0 0")]
    [InlineData("$sitEnd(CloseUp)", false, "_SituationEnd CloseUp 0.7 0.4")]
    public void The_list_runs_with_the_camera_and_the_times(string line, bool isGameHidden, string run)
    {
        RuntimeInk.SetVar(KnownInkVar._isGameHidden, isGameHidden);
        Run.Play(line);
        Assert.Equal([run], _runs);
    }

    [Fact]
    public void A_situation_ducks_the_music_and_its_hooks_follow_the_section()
    {
        Run.Play("$sit()");
        Assert.Equal((true, AudioMixerSnapshotName.Speech), (RuntimeInk.GetIsSituation(), RuntimeGameState.CurrentAudioSnapshot));

        SettingsResolver.Settings.SaveSettings.AutoSaveOnSituationEnd = true;
        Run.Start("$sitEnd()");
        // The pending autosave is caught while the section runs, which is why the line is started
        // and not simply played to its end.
        Run.Until(() => RuntimeGameState.IsAutoSavePending);
        Run.UntilStoryRests();
        Assert.Equal(
            (false, AudioMixerSnapshotName.Standard),
            (RuntimeInk.GetIsSituation(), RuntimeGameState.CurrentAudioSnapshot)
        );
        // The order matters: the hook for the automatic end runs before the general one.
        Assert.Equal(["_onAutomaticSituationEnd", "_onSituationEnd"], Run.Notes);
    }

    [Fact]
    public void An_automatic_situation_starts_once_on_the_current_camera()
    {
        Run.Play("$cam(CloseUp)");
        SituationBaseCommand.EnsureIsActive(noWait: true);
        // The situation is already active, so this second call must not run the list again. The
        // noted run also shows the current camera, not the default, and noWait as zero times.
        SituationBaseCommand.EnsureIsActive(noWait: false);
        Assert.Equal(["_SituationStart CloseUp 0 0"], _runs);
    }

    [Fact]
    public void A_scene_whose_start_names_no_camera_has_situations_too()
    {
        // With no camera named by the start, the situation must still find RoomCamera, both when
        // it begins and when it ends.
        KickStarter.sceneSettings.defaultPlayerStart!.cameraOnStart = null;
        Run.Play("$sit()");
        Assert.True(RuntimeInk.GetIsSituation());
        Run.Play("$sitEnd()");
        Assert.False(RuntimeInk.GetIsSituation());
        Assert.Equal(["_SituationStart RoomCamera 0.7 0.4", "_SituationEnd RoomCamera 0.7 0.4"], _runs);
    }
}
