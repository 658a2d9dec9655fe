/*
 * Measures the music during a whole automated playthrough, and checks the surface that footsteps
 * sound of. Listen runs after each frame and decides from the time since arrival whether the frame
 * counts as silence or as music under a line. Note then keeps the widest swing for that place or
 * track, and the test compares both dictionaries at the end.
 */
namespace Veskar.Tests;

public class SoundTests
{
    private const double SecondsOfSilence = 3;
    /// <summary>
    /// Speech must have gone on for longer than this without a quiet frame before the music counts
    /// as ducked.
    /// </summary>
    private const double SecondsOfDucking = 1;

    private readonly Dictionary<string, float> _loudestInSilence = [];
    private readonly Dictionary<string, float> _loudestUnderLines = [];
    private string _place = "";
    private double _arrival;
    private double _lastQuiet;

    [Fact]
    public void Music_is_heard_under_the_lines_and_in_the_finale_and_the_sliders_silence_every_place()
    {
        using Play play = new();
        play.ReachTitle();
        Options.SetSFXVolume(0);
        Options.SetSpeechVolume(0);
        play.AfterFrame = Listen;
        play.Hands.Activate(MenuName.Main, "Playthrough");
        play.Until(() => Play.IsCompleted, "the ending", atMostSeconds: 1800);

        // Assert.All passes on an empty dictionary, so the exact keys are what prove that each
        // place and track was measured.
        Assert.Equal(["LampRoom", "Lighthouse", "Office", "Quay"], _loudestInSilence.Keys.Order());
        Assert.All(_loudestInSilence, place => Assert.InRange(place.Value, 0, 0.0005f));
        Assert.Equal(["Finale", "Harbour", "Keeper"], _loudestUnderLines.Keys.Order());
        Assert.All(_loudestUnderLines, track => Assert.InRange(track.Value, 0.05f, 1));
    }

    [Fact]
    public void Steps_sound_of_wood_on_the_jetty_only()
    {
        using Play play = new();
        play.StartNewGame();
        play.Settle();

        play.Hands.Do("Work", "Hailer");
        Assert.Contains("Wood", Step());
        // Saving and loading on the jetty shows that the wooden steps come back without walking
        // onto it again.
        SaveUtils.Save(5);
        play.Until(() => !play.IsSaving && Play.SaveFiles.Length > 0, "the save");
        SaveSystem.LoadGame(5);
        play.Seconds(1);
        play.Settle();
        Assert.Contains("Wood", Step());
        play.Hands.Do("Work", "Nets");
        Assert.Contains("Stone", Step());

        static string Step() => Play.Player.GameObject.Get<FootstepSounds>(Scope.Children)!.footstepSounds[0].Name;
    }

    /// <summary>In each place the music's slider is at zero, like the others, for the first seconds.</summary>
    private void Listen()
    {
        if (_place != Play.Place)
        {
            _place = Play.Place;
            _arrival = Audio.Now;
            Options.SetMusicVolume(0);
        }
        double seconds = Audio.Now - _arrival;

        if (RuntimeGameState.ActiveSpeechCount == 0)
            _lastQuiet = Audio.Now;
        bool isDucked = Audio.Now - _lastQuiet > SecondsOfDucking;

        Soundtrack music = KickStarter.stateHandler.GetMusicEngine();
        // The slider is at zero from arrival. Silence is measured between 2 and 3 seconds, the
        // slider goes up after 3, and tracks are measured from 4, so neither change of volume
        // falls into a measurement. A crossfade is left out because it mixes two tracks.
        if (seconds > SecondsOfSilence && Options.GetMusicVolume() == 0)
            Options.SetMusicVolume(1);
        else if (seconds > SecondsOfSilence - 1 && seconds < SecondsOfSilence)
            Note(_loudestInSilence, _place);
        else if (seconds > SecondsOfSilence + 1 && isDucked && !music.IsCrossfading())
            Note(_loudestUnderLines, music.GetSoundtrack(music.GetCurrentTrackID())?.Label ?? "none");
    }

    /// <summary>Notes how far the last frame's wave swings on the left. A constant offset is no sound.</summary>
    private static void Note(Dictionary<string, float> loudest, string name)
    {
        // The limits start the wrong way round so that the first sample replaces both. Samples
        // between 0.1 and 0.3 give a swing of 0.2. With no samples the result is -2, and the
        // maximum with the default of 0 discards it.
        float lowest = 1;
        float highest = -1;
        for (int i = 0; i < Audio.Heard.Length; i += 2)
        {
            lowest = Math.Min(lowest, Audio.Heard[i]);
            highest = Math.Max(highest, Audio.Heard[i]);
        }
        loudest[name] = Math.Max(highest - lowest, loudest.GetValueOrDefault(name));
    }
}
