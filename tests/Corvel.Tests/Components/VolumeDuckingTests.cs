/*
 * Checks that the audio mix switches to the Speech snapshot for spoken lines and returns to
 * Standard once the delay set in the sound settings has passed. The tests also cover a reset and a
 * pause that fall into this return, and lines that must not touch the mix. Every check reads the
 * current snapshot through Mix.
 */
namespace Corvel.Tests;

public class VolumeDuckingTests
{
    private static AudioMixerSnapshotName Mix => RuntimeGameState.CurrentAudioSnapshot;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Music_stays_low_until_the_delay_after_the_last_line(bool isResetDuringEarlierDelay)
    {
        using var run = StoryRun.Open(configure: settings => settings.SoundSettings.VolumeDuckingSpeechPostDelay = 1);
        // The reset hits the delay that "Zero" left running, and the wait of 1.2 seconds outlasts
        // it. The lines that follow must duck as if nothing had happened.
        if (isResetDuringEarlierDelay)
        {
            run.Play("Ann: Zero.");
            SettingsResolver.ResetGame(ResetGameReason.LoadGame);
            run.Seconds(1.2f);
        }

        run.Play("Ann: One.", "Ann: Two.");
        // Checks both sides of the one-second delay: 0.8 seconds after the last line the music is
        // still low, and at 1.2 it is back.
        run.Seconds(0.8f);
        Assert.Equal(AudioMixerSnapshotName.Speech, Mix);
        run.Seconds(0.4f);
        Assert.Equal(AudioMixerSnapshotName.Standard, Mix);
    }

    [Fact]
    public void Music_rises_after_a_pause_that_began_as_the_line_ended()
    {
        using var run = StoryRun.Open(configure: settings => settings.SoundSettings.VolumeDuckingSpeechPostDelay = 0);
        // Opens the pause menu from within the event that ends the line, so the pause begins just
        // when the music should rise.
        EventManager.OnStopSpeech += _ => RuntimeMenu.NavigateTo(RuntimeMenu.PauseMenu);
        run.Start("Ann: One.");
        run.Until(() => RuntimeMenu.IsPaused);
        run.Frames(5);
        RuntimeMenu.NavigateBack();
        run.Seconds(0.5f);
        Assert.Equal(AudioMixerSnapshotName.Standard, Mix);
    }

    [Theory]
    [InlineData(AudioMixerSnapshotName.NoMusic, "Ann: Hush.")]
    [InlineData(AudioMixerSnapshotName.Standard, "Narration: It rains.")]
    public void Narration_and_chosen_silence_leave_the_mix_alone(AudioMixerSnapshotName before, string line)
    {
        // The delay would keep a ducked mix at Speech just after the line, so the check below
        // could not miss it.
        using var run = StoryRun.Open(configure: settings => settings.SoundSettings.VolumeDuckingSpeechPostDelay = 1);
        AudioMixerUtils.SetSnapshot(before, 0);

        run.Play(line);

        Assert.Equal(before, Mix);
    }
}
