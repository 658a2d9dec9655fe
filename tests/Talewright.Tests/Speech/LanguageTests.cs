/*
 * Tests how lines find their text and voice in the chosen language, and how imports, saves and
 * asset bundles affect that. The constructor fills Manager with languages and lines and then calls
 * TransferFromManager, after which the tests work on the runtime copy in Languages. Language 0 is
 * the original text, so the translation for language n sits at index n - 1 of translationText.
 * Failed lookups are checked through the logged warnings, which LastWarning shortens.
 */
namespace TLW.Tests;

public sealed class LanguageTests : StudioTest
{
    public LanguageTests()
    {
        // Swiss falls back to German, language 1, and names a bundle that cannot be loaded.
        Manager.Languages =
        [
            new("English", false, "", ""),
            new("German", false, "german", ""),
            new("Swiss", false, "nowhere", "") { fallbackLanguageIndex = 1 },
        ];
        Manager.lines =
        [
            new()
            {
                lineID = 7,
                text = "Hello",
                translationText = ["Hallo", ""],
            },
            new()
            {
                lineID = 8,
                text = "Bye",
                translationText = [""],
                onlyPlaySpeechOnce = true,
            },
        ];
        // Has to follow both lists, since the runtime takes its languages and lines from them
        // here.
        Languages.TransferFromManager();
    }

    private static RuntimeLanguages Languages => KickStarter.runtimeLanguages;

    [Theory]
    [InlineData(7, 0, "Text", null)]
    [InlineData(7, 1, "Hallo", null)]
    [InlineData(7, 2, "Hallo", null)]
    [InlineData(8, 1, "Text", null)]
    [InlineData(8, 2, "", "A translation is being requested that does not exist!")]
    [InlineData(9, 1, "Text", "Cannot find translation for 'Text' because it's Line ID (9) was not found in the Speech Manager.")]
    public void A_missing_translation_falls_back_or_warns(int lineID, int language, string expected, string? warning)
    {
        Assert.Equal(expected, Languages.GetTranslation("Text", lineID, language));
        // The first letter is left out so that both "Translation" and "translation" match. Null
        // means that no such warning was logged.
        Assert.Equal(warning, LastWarning("ranslation"));
    }

    [Fact]
    public void A_line_is_spoken_in_the_chosen_language()
    {
        Options.SetLanguage(1);
        Start(ActionSpeech.CreateNew(Ann, "Hello", 7));
        Run.Seconds(0.5f);
        Assert.Equal("Hallo", Dialog.GetLatestSpeech()?.displayText);
    }

    [Fact]
    public void An_imported_language_lands_in_its_own_column_and_survives_being_chosen()
    {
        // French becomes the fourth language, index 3, whatever its column in the file.
        Languages.ImportRuntimeTranslation(Assets.Find<TextAsset>("Speech/Translations"), "French", 2, ignoreEmptyCells: true);
        Options.SetLanguage(3);
        Assert.Equal(("Bonjour\n!", "Bye"), (Languages.GetTranslation(7), Languages.GetTranslation(8)));
        Assert.Equal(["", "", "Bye"], Languages.GetTranslations(8)!);
        // A row whose ID is not a number is reported, and the other lines are imported all the
        // same.
        Assert.Equal("Error importing translation (ID:x) on row #2.", LastWarning("importing"));
        // The import reaches the runtime copy alone; the Manager's line keeps its two cells.
        Assert.Equal(2, Manager.GetLine(7)!.translationText.Count);
    }

    [Fact]
    public void Disabled_languages_are_left_out_of_the_count()
    {
        Languages.Languages[0].isDisabled = true;
        Assert.Equal((2, 1), (Languages.GetNumEnabledLanguages(), Languages.GetEnabledLanguageIndex(0)));
        // A disabled language has no place among the enabled ones and gives -1; those after it
        // move down by one.
        Assert.Equal([-1, 0, 1], Enumerable.Range(0, 3).Select(Languages.TrueLanguageIndexToEnabledIndex));
        // The two enabled languages are 1 and 2. Asking for a third goes past the end and gives 0.
        Assert.Equal([1, 2, 0], Enumerable.Range(0, 3).Select(Languages.EnabledLanguageToTrueIndex));
    }

    [Fact]
    public void A_play_once_line_stays_spoken_in_a_save_but_not_in_a_new_game()
    {
        Assert.NotNull(Dialog.StartDialog(Ann, 8));
        // The line is marked onlyPlaySpeechOnce, so a second request yields no speech.
        Assert.Null(Dialog.StartDialog(Ann, 8));
        MainData saved = Languages.SaveMainData(new MainData());
        EventManager.Call_OnRestartGame();
        Assert.Equal("", Languages.SaveMainData(new MainData()).spokenLinesData);

        // Text and negative numbers are dropped on loading. 17 is kept although no line has that
        // ID, so the next save reads "8:17".
        saved.spokenLinesData += ":x:-3:17";
        Languages.LoadMainData(saved);
        Assert.Null(Dialog.StartDialog(Ann, 8));
        Assert.Equal("8:17", Languages.SaveMainData(new MainData()).spokenLinesData);
    }

    /// <summary>
    /// Where no warning is expected, the audio must be found. German has no file of its own under
    /// the naming convention and needs the fallback, but its bundle has one; Swiss has no bundle to
    /// look in.
    /// </summary>
    [Theory]
    [InlineData(ReferenceSpeechFiles.ByNamingConvention, 0, false, null)]
    [InlineData(ReferenceSpeechFiles.ByNamingConvention, 1, true, null)]
    [InlineData(
        ReferenceSpeechFiles.ByNamingConvention,
        1,
        false,
        "Audio file 'Resources/Speech/German/Narrator7' not found in Resources folder."
    )]
    [InlineData(ReferenceSpeechFiles.ByAssetBundle, 1, false, null)]
    [InlineData(
        ReferenceSpeechFiles.ByAssetBundle,
        2,
        false,
        "Cannot load audio file 'Narrator7' from AssetBundle as no AssetBundle is currently loaded."
    )]
    [InlineData(ReferenceSpeechFiles.ByAddressable, 0, false, null)]
    public void A_line_finds_its_voice_or_goes_on_silently(
        ReferenceSpeechFiles kind,
        int language,
        bool fallsBack,
        string? warning
    )
    {
        Manager.referenceSpeechFiles = kind;
        Manager.fallbackAudio = fallsBack;
        Manager.speechAddressablesPrefix = "Speech/";
        Options.SetLanguage(language);
        // Choosing a language may begin to load its bundle, and a line spoken before that ends
        // would miss its voice.
        Run.Await(() => !Languages.IsLoadingBundle);
        Start(ActionSpeech.CreateNew(null, "Hello", 7));
        Run.Await(Dialog.NarrationIsPlaying);
        // Matches "Audio file" as well as "audio file". The second value ties the two results
        // together: audio is found exactly when no warning is expected.
        Assert.Equal((warning, warning is null), (LastWarning("udio file"), Dialog.FoundAudio()));
    }

    [Fact]
    public void A_hotspot_takes_a_replaced_translation_when_its_language_is_chosen_again()
    {
        Hotspot door = new GameObject("Door").Add<Hotspot>();
        door.SetName("Hello", 7);
        // Reads the name once before the translation is replaced, so a hotspot that held on to
        // "Hallo" would be caught below.
        Assert.Equal("Hallo", door.GetName(1));

        Languages.UpdateRuntimeTranslation(7, 1, "Servus");
        Options.SetLanguage(1);

        Assert.Equal("Servus", door.GetName(1));
    }

    [Theory]
    [InlineData(ParameterType.Document)]
    [InlineData(ParameterType.Objective)]
    public void An_action_reads_a_title_parameter_in_the_chosen_language(ParameterType type)
    {
        // Document and objective share ID, title and line, so both parameter types lead to the
        // same text, each by its own list.
        KickStarter.inventoryManager.documents.Add(
            new Document
            {
                ID = 40,
                title = "Hello",
                titleLineID = 7,
            }
        );
        KickStarter.inventoryManager.objectives.Add(
            new Objective
            {
                ID = 40,
                title = "Hello",
                titleLineID = 7,
            }
        );
        Options.SetLanguage(1);

        ActionReadText action = new();
        action.AssignValues([new ActionParameter(0) { parameterType = type, intValue = 40 }]);

        Assert.Equal("Hallo", action.Text);
    }

    [Fact]
    public void A_bundle_that_serves_both_kinds_of_file_stays_open_until_neither_uses_it()
    {
        Manager.referenceSpeechFiles = ReferenceSpeechFiles.ByAssetBundle;
        Manager.lipSyncMode = LipSyncMode.ReadPamelaFile;
        // Makes German use one bundle for voices and lip sync, so that two properties hold the
        // same object.
        Languages.Languages[1].lipsyncAssetBundle = Languages.Languages[1].audioAssetBundle;
        Options.SetLanguage(1);
        Run.Await(() => !Languages.IsLoadingBundle);
        AssetBundle bundle = Languages.CurrentAudioAssetBundle!;
        Assert.Same(bundle, Languages.CurrentLipsyncAssetBundle);

        // Clearing one property must not unload what the other still uses: the clip is found until
        // the second is cleared as well.
        Languages.CurrentAudioAssetBundle = null;
        Assert.NotNull(bundle.Find<AudioClip>("Narrator7"));
        Languages.CurrentLipsyncAssetBundle = null;
        Assert.Null(bundle.Find<AudioClip>("Narrator7"));
    }

    /// <summary>
    /// Takes the latest warning that contains the part, or null if there is none. Whatever follows
    /// the first line break is cut off, so that tests can expect the bare message.
    /// </summary>
    private string? LastWarning(string part) =>
        Run.Logged(LogKind.Warning).LastOrDefault(line => line.Contains(part))?.Split('\n')[0];

    private sealed class ActionReadText : Action
    {
        public string Text { get; private set; } = "";

        /// <summary>
        /// Makes the text that AssignString finds for parameter 0 visible to the test; the empty
        /// string is what it starts from.
        /// </summary>
        public override void AssignValues(List<ActionParameter>? parameters) => Text = AssignString(parameters, 0, "");
    }
}
