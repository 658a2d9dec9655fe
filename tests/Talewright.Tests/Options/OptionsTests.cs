/*
 * Checks that options and profiles take effect, survive a restart and stay apart from each other.
 * Start begins the game with settings adjusted by a callback, and a second Start in the same test
 * plays the part of the next launch, reading what the first one stored. Profiles carry options,
 * the variables linked to options and their own save slots, so several tests look at all three
 * together. ConfigureOptions also hooks up the listeners that write to _heard.
 */
namespace TLW.Tests;

public class OptionsTests : SaveTest
{
    /// <summary>How each option is set, what its listeners hear, and what it changes.</summary>
    private static readonly Dictionary<string, (System.Action Set, string Heard, Func<object?> Look, object Expected)> _options =
        new()
        {
            ["language"] = (() => Options.SetLanguage(1), "language 1", () => Options.GetLanguageName(), "Türkçe"),
            ["subtitles"] = (() => Options.SetSubtitles(true), "subtitles True", () => Options.AreSubtitlesOn(), true),
            ["effects"] = (() => Options.SetSFXVolume(0.1f), "SFX 10", () => Level("sfxVolume"), -20f),
            ["music"] = (() => Options.SetMusicVolume(0.1f), "Music 10", () => Level("musicVolume"), -20f),
            ["speech"] = (() => Options.SetSpeechVolume(0.1f), "Speech 10", () => Level("speechVolume"), -20f),
        };

    /// <summary>
    /// Filled by the listeners and cleared at each configuration, so entries seen after a restart
    /// come from that start.
    /// </summary>
    private readonly List<string> _heard = [];

    /// <summary>
    /// Only the names go to the theory; the test looks up the delegates itself.
    /// </summary>
    public static TheoryData<string> OptionNames => new(_options.Keys);

    [Theory]
    [MemberData(nameof(OptionNames))]
    public void An_option_takes_effect_at_once_and_again_at_the_next_start(string name)
    {
        (System.Action set, string heard, Func<object?> look, object expected) = _options[name];
        Start(ConfigureOptions);
        // Makes sure that the default isn't already the value under test, or the later checks
        // would prove nothing.
        Assert.DoesNotContain(heard, _heard);

        // Nothing else is set or saved here, because every change stores all of the options.
        set();
        Assert.Contains(heard, _heard);
        Assert.Equal(expected, look());

        Start(ConfigureOptions);
        Assert.Contains(heard, _heard);
        Assert.Equal(expected, look());
    }

    [Fact]
    public void A_voice_language_of_its_own_is_there_again_at_the_next_start()
    {
        static void Configure(SettingsManager settings)
        {
            KickStarter.speechManager.Languages = [new() { name = "English" }, new() { name = "Türkçe" }];
            // Without separate languages the voice couldn't differ from the text, which is what
            // the pair (0, 1) shows.
            KickStarter.speechManager.separateVoiceAndTextLanguages = true;
            KickStarter.speechManager.translateAudio = true;
        }

        Start(Configure);
        Options.SetVoiceLanguage(1);
        Start(Configure);
        Assert.Equal((0, 1), (Options.GetLanguage(), Options.GetVoiceLanguage()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_profile_keeps_its_options_variables_and_saves_across_runs(bool inFiles)
    {
        // Runs again at each start, so the second launch reads from the same kind of storage as
        // the first wrote to.
        void Configure(SettingsManager settings)
        {
            settings.useProfiles = true;
            KickStarter.speechManager.Languages = [new() { name = "English" }, new() { name = "Türkçe" }];
            if (inFiles)
                Options.OptionsFileHandler = new OptionsFileHandler_SystemFile();
        }

        Start(Configure);
        Options.SetMusicVolume(0.25f);
        GlobalVariables.SetFloatValue(Brightness, 0.5f);
        Save(1);
        Assert.Equal(1, Options.CreateProfile());
        Options.SetLanguage(1);
        Options.SetSubtitles(true);
        // A negative volume changes nothing: the second profile still reports the 0.25 set before
        // it was created.
        Options.SetMusicVolume(-1);
        GlobalVariables.SetFloatValue(Brightness, 0.75f);
        Save(2);

        Start(Configure);
        Assert.Equal(("Profile 2", "Türkçe", true, 0.25f, 0.75f, 2), Describe());
        // Reads the first profile's variable while the second is active, without switching.
        Assert.Equal(0.5f, Options.GetProfileVariable(0, Brightness)!.FloatValue);
        Assert.True(Options.SwitchProfileID(0));
        Assert.Equal(("Profile 1", "English", false, 0.25f, 0.5f, 1), Describe());

        static (string, string, bool, float, float, int) Describe() =>
            (
                KickStarter.options.GetProfileName(),
                Options.GetLanguageName(),
                Options.AreSubtitlesOn(),
                Options.GetMusicVolume(),
                GlobalVariables.GetFloatValue(Brightness),
                SlotIDs.Single()
            );
    }

    [Fact]
    public void A_new_profiles_first_save_does_not_have_the_name_of_another_profiles()
    {
        Start(settings => settings.useProfiles = true);
        Save(1, "The cellar");
        Options.CreateProfile();
        // Slot 1 exists in the first profile with a label of its own. Keeping the old label must
        // look in the new profile, finds none there, and so the default is used.
        SaveSystem.SaveGame(1, overwriteLabel: false);
        Assert.Equal("Save 1", Saves.foundSaveFiles.Single().label);
    }

    [Fact]
    public void A_listener_that_sets_an_option_leaves_the_new_profiles_variables_alone()
    {
        Start(settings => settings.useProfiles = true);
        GlobalVariables.SetFloatValue(Brightness, 0.5f);
        Options.SavePrefs();
        Options.CreateProfile();
        GlobalVariables.SetFloatValue(Brightness, 0.75f);
        Options.SavePrefs();
        // Setting an option stores all of them, linked variables included. If the switch announced
        // the language before it loaded the variables, this listener would write 0.75 over the 0.5
        // of profile 0.
        EventManager.OnChangeLanguage += _ => Options.SetSubtitles(true);

        Options.SwitchProfileID(0);
        Assert.Equal(0.5f, GlobalVariables.GetFloatValue(Brightness));
        Assert.Equal(0.5f, Options.GetProfileVariable(0, Brightness)!.FloatValue);
    }

    [Fact]
    public void Loading_a_game_leaves_option_linked_variables_alone()
    {
        Start();
        Save();
        // Changed after saving, so the slot holds an older value that loading must not bring back.
        GlobalVariables.SetFloatValue(Brightness, 0.5f);

        Load();

        Assert.Equal(0.5f, GlobalVariables.GetFloatValue(Brightness));
    }

    /// <summary>
    /// The profiles are 0, 3 and 7, and 0 is active. Without the active one, index 0 means 3 and
    /// index 1 means 7; with it, the indices end at 2, so 3 gives -1.
    /// </summary>
    [Theory]
    [InlineData(0, false, 3)]
    [InlineData(1, false, 7)]
    [InlineData(0, true, 0)]
    [InlineData(3, true, -1)]
    public void A_profile_index_counts_the_existing_profiles(int index, bool includeActive, int expected)
    {
        Start(settings => settings.useProfiles = true);
        Options.SavePrefsToID(3, new OptionsData(3));
        Options.SavePrefsToID(7, new OptionsData(7));

        Assert.Equal(expected, KickStarter.options.ProfileIndexToID(index, includeActive));
    }

    [Fact]
    public void Deleting_the_active_profile_takes_its_saves_and_activates_another()
    {
        Start(settings => settings.useProfiles = true);
        Options.SetSFXVolume(0.1f);
        Save(1);
        Options.CreateProfile("Guest");
        Save(2);

        // Removes Guest with slot 2, which leaves profile 0 and its slot 1.
        Saves.DeleteProfile();
        Assert.Equal((0, 1), (Options.GetActiveProfileID(), SlotIDs.Single()));

        Saves.DeleteProfile();
        // Deleting the last profile leaves a profile 0 again, but with the default volume of 0.9
        // instead of 0.1.
        Assert.Equal((true, 0.9f), (Options.DoesProfileIDExist(0), Options.GetSFXVolume()));
        Assert.Empty(Directory.GetFiles(Folder, "*.save"));
    }

    [Fact]
    public void No_profile_operation_harms_a_profile_that_it_was_not_meant_for()
    {
        Start(settings => settings.useProfiles = true);
        Options.SetSFXVolume(0.1f);
        Save(1);
        // Occupies each remaining profile ID, so that CreateProfile has no room and must return
        // -1.
        for (int profileID = 1; profileID < Options.maxProfiles; profileID++)
            Options.OptionsFileHandler.SaveOptions(profileID, "", false);

        // No profile has the ID -1, so neither this nor the rename may fall back on the active
        // one.
        Saves.DeleteProfile(-1);
        KickStarter.options.RenameProfile("Stray", -1);
        Options.RenameProfileID("Other", 5);
        Assert.Equal(-1, Options.CreateProfile("One too many"));

        Start(settings => settings.useProfiles = true);
        Assert.Equal(("Profile 1", 0.1f, 1), (KickStarter.options.GetProfileName(), Options.GetSFXVolume(), SlotIDs.Single()));
        Assert.True(Options.DoesProfileExist("Other"));
    }

    [Theory]
    [InlineData("Binary")]
    [InlineData("BinaryAAAA")]
    [InlineData("\u0000 no options")]
    public void Damaged_options_are_rebuilt_and_the_game_starts(string stored)
    {
        Start(settings =>
        {
            settings.defaultMusicVolume = 0.3f;
            // Stored from within the callback, so that the damaged text is in place when the
            // starting game reads its options.
            Preferences.Set("TLW_Test_game_0", stored);
        });

        AssertWarned("Error retrieving OptionsData for profile #0");
        Assert.Equal(0.3f, Options.GetMusicVolume());
        // The rebuilt options must also replace the damaged text, or the next start would fail on
        // it again.
        Assert.Equal(0.3f, Serializer.DeserializeOptionsData(Preferences.GetText("TLW_Test_game_0")!).musicVolume);
    }

    /// <summary>
    /// Of the three languages the middle one is disabled. Index 5 doesn't exist and 1 can't be
    /// used, so both become 0, while 2 is kept. The replacement is stored as well.
    /// </summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(1, 0)]
    [InlineData(2, 2)]
    public void A_stored_language_that_is_gone_or_disabled_is_replaced(int stored, int expected)
    {
        Start(_ =>
        {
            KickStarter.speechManager.Languages = [new(), new() { isDisabled = true }, new()];
            Options.SaveDefaultPrefs(new OptionsData { language = stored });
        });

        Assert.Equal((expected, expected), (Options.GetLanguage(), Options.LoadDefaultPrefs()!.language));
    }

    /// <summary>
    /// The mixer works in decibels: a volume of 0.1 is 20 * log10(0.1) = -20. Rounding removes the
    /// float error.
    /// </summary>
    private static float Level(string parameter) => MathF.Round(Assets.Find<Mixer>("Sounds/Main")!.GetLevel(parameter)!.Value);

    private void ConfigureOptions(SettingsManager settings)
    {
        Mixer mixer = Assets.Find<Mixer>("Sounds/Main")!;
        // Sends the volumes to the mixer groups, where Level can read them.
        settings.volumeControl = VolumeControl.AudioMixerGroups;
        settings.sfxMixerGroup = mixer.Find("Effects");
        settings.musicMixerGroup = mixer.Find("Music");
        settings.speechMixerGroup = mixer.Find("Speech");
        KickStarter.speechManager.Languages = [new() { name = "English" }, new() { name = "Türkçe" }];

        _heard.Clear();
        EventManager.OnChangeLanguage += language => _heard.Add($"language {language}");
        EventManager.OnChangeSubtitles += isOn => _heard.Add($"subtitles {isOn}");
        EventManager.OnChangeVolume += (type, volume) => _heard.Add($"{type} {MathF.Round(volume * 100)}");
    }
}
