/*
 * Keeps the list of speech lines in progress and carries each from start to end. StartDialog ends
 * what the same speaker was saying, builds a Speech and hands it to Add, which lists it, logs it
 * and gives it to the menus. _Update passes input to the live lines, while _LateUpdate refreshes
 * their display and removes one that has died. Removal goes through the private EndSpeech, which
 * raises the stop event once the line is off the list. The other methods query that list, play
 * scroll sounds or build lip-sync shapes.
 */
namespace TLW;

/// <summary>Holds the scene's live lines of speech: starts, updates and ends them, and answers who is speaking.</summary>
public class Dialog : Component
{
    public Sound? narratorSound;
    public float conversationDelay = 0.3f;

    /// <summary>The rich-text tags that scrolling text keeps intact. A name ending in "=" takes a parameter.</summary>
    public string[] richTextTags = ["s", "u", "sub", "sup", "link=", "b", "i", "size=", "color="];

    /// <summary>
    /// The fallback source for scroll sounds, taken from the scene settings the first time it is
    /// needed and kept.
    /// </summary>
    private AudioSource? _defaultAudioSource;
    private AudioSource? _narratorAudioSource;

    /// <summary>The live lines, oldest first.</summary>
    public List<Speech> speechList { get; } = [];

    /// <summary>The keys of the game's own speech tokens, written "[key:value]".</summary>
    public string[] SpeechEventTokenKeys { get; set; } = [];

    public override void OnEnable()
    {
        EventManager.OnManuallyTurnTLWOff += OnInitialiseScene;
        EventManager.OnChangeVolume += OnChangeVolume;
    }

    /// <summary>
    /// Must detach exactly what OnEnable attached, or a disabled component would go on ending lines
    /// and changing volumes.
    /// </summary>
    public override void OnDisable()
    {
        EventManager.OnManuallyTurnTLWOff -= OnInitialiseScene;
        EventManager.OnChangeVolume -= OnChangeVolume;
    }

    public void OnInitialiseScene() => KillDialog(stopCharacter: true, forceMenusOff: true);

    public void _Update()
    {
        GameState state = KickStarter.stateHandler.gameState;
        if (state == GameState.Paused)
            return;
        // An index loop tolerates lines being added or removed while one handles its input; a
        // foreach would throw.
        for (int i = 0; i < speechList.Count; i++)
            if (speechList[i].isAlive)
                speechList[i].UpdateInput();
        if (state == GameState.DialogOptions && KickStarter.playerInput.InputGetButtonDown("EndConversation"))
            KickStarter.playerInput.EndConversation();
    }

    public void _LateUpdate()
    {
        for (int i = 0; i < speechList.Count; i++)
        {
            Speech speech = speechList[i];
            if (speech.isAlive)
                speech.UpdateDisplay();
            // Tested again because UpdateDisplay may be what ended the line.
            if (!speech.isAlive)
            {
                EndSpeech(speech, stopCharacter: false);
                // Removal shifts the later lines down and its listeners may change the list too,
                // so the pass stops here. Lines not reached yet wait for the next call.
                return;
            }
        }
    }

    /// <summary>Starts a line; without a speaker it is narration. Returns none for a play-once line that has been spoken.</summary>
    public Speech? StartDialog(
        Char? speaker,
        string text,
        bool isBackground = false,
        int lineID = -1,
        bool noAnimation = false,
        bool preventSkipping = false,
        AudioClip? audioClip = null,
        TextAsset? lipsyncFile = null
    )
    {
        // Asked before anything is ended, so a refused play-once line leaves the speaker's current
        // line running. The default ID of -1 is accepted every time.
        if (!KickStarter.runtimeLanguages.MarkLineAsSpoken(lineID))
            return null;
        // Outside blocked gameplay and enforced cutscenes a line is forced into the background,
        // even when the caller passed false.
        if (!KickStarter.actionListManager.IsGameplayBlocked() && !KickStarter.stateHandler.EnforceCutsceneMode)
            isBackground = true;

        EndSpeechByCharacter(speaker.OrNull());
        return Add(new Speech(speaker, text, lineID, isBackground, noAnimation, preventSkipping, audioClip, lipsyncFile));
    }

    /// <summary>Starts a line of the speech manager, in the player's language.</summary>
    public Speech? StartDialog(Char? speaker, int lineID, bool isBackground = false, bool noAnimation = false)
    {
        // An unknown ID has to be caught here, since MarkLineAsSpoken accepts IDs that the manager
        // does not know.
        if (KickStarter.speechManager.GetLine(lineID) is not { } line)
        {
            TLWDebug.LogWarning($"Cannot start dialog because the line ID {lineID} was not found in the Speech Manager.");
            return null;
        }
        RuntimeLanguages languages = KickStarter.runtimeLanguages;
        if (!languages.MarkLineAsSpoken(lineID))
            return null;

        string text = languages.GetTranslation(line.text, lineID, Options.GetLanguage(), TLW_TextType.Speech);
        EndSpeechByCharacter(speaker.OrNull());
        return Add(new Speech(speaker, text, lineID, isBackground, noAnimation));
    }

    /// <summary>Ends every line that passes the filter.</summary>
    public void KillDialog(
        bool stopCharacter,
        bool forceMenusOff,
        SpeechMenuLimit limit = SpeechMenuLimit.All,
        SpeechMenuType type = SpeechMenuType.All,
        string limitToCharacters = ""
    )
    {
        // FindAll returns a separate list, so EndSpeech can take lines out of speechList during
        // the loop. A match that a listener has ended meanwhile is skipped by EndSpeech.
        List<Speech> matches = speechList.FindAll(speech => speech.HasConditions(limit, type, limitToCharacters));
        if (matches.Count == 0)
            return;
        foreach (Speech speech in matches)
            EndSpeech(speech, stopCharacter);
        // Done for silent lines as well, for which EndSpeech itself leaves the volumes alone.
        KickStarter.stateHandler.UpdateAllMaxVolumes();
        if (forceMenusOff)
            KickStarter.playerMenus.ForceOffSubtitles(limit);
    }

    public void KillDialog(Speech speech)
    {
        if (speechList.Contains(speech))
            EndSpeech(speech, stopCharacter: true);
        else
            TLWDebug.Log($"Cannot kill dialog '{speech}' because it is not in the speech list.");
        KickStarter.stateHandler.UpdateAllMaxVolumes();
    }

    /// <summary>Ends a character's line, or without a character the narration.</summary>
    public void EndSpeechByCharacter(Char? character)
    {
        // Each pass removes the line it found and searches afresh, so a line that a stop listener
        // starts for the same character is ended too.
        while (FindBySpeaker(character) is { } speech)
            EndSpeech(speech, stopCharacter: true);
    }

    /// <summary>
    /// The index must lie within speechList. By default neither the character nor the line's audio
    /// is told to stop.
    /// </summary>
    public void EndSpeech(int index, bool stopCharacter = false) => EndSpeech(speechList[index], stopCharacter);

    /// <summary>Whether a voice can be heard, so that music and effects are to be ducked.</summary>
    public bool AudioIsPlaying() =>
        Options.GetSpeechVolume() > 0 && speechList.Exists(static speech => speech.hasAudio && speech.isAlive);

    /// <summary>
    /// Unlike AudioIsPlaying, this counts voiced lines even when the speech volume is zero or the
    /// line is no longer alive.
    /// </summary>
    public bool FoundAudio() => speechList.Exists(static speech => speech.hasAudio);

    public bool IsAnySpeechPlaying(bool ignoreBackgroundSpeech = false)
    {
        if (!ignoreBackgroundSpeech)
            return speechList.Count > 0;
        // When background speech is ignored, the answer is false throughout gameplay, whatever
        // lines are listed.
        return !KickStarter.stateHandler.IsInGameplay() && speechList.Exists(static speech => !speech.isBackground);
    }

    public bool CharacterIsSpeaking(Char? character) => FindBySpeaker(character) is not null;

    public bool NarrationIsPlaying() => FindBySpeaker(null) is not null;

    public bool LineIsPlaying(int lineID) => GetLiveSpeechWithID(lineID) is not null;

    public Speech? GetLiveSpeechWithID(int lineID)
    {
        foreach (Speech speech in speechList)
            if (speech.LineID == lineID)
                return speech;
        return null;
    }

    /// <summary>The newest line; with a menu, the newest one that the menu can show.</summary>
    public Speech? GetLatestSpeech(Menu? menu = null)
    {
        // Add appends at the end, so walking backwards meets the newest line first. With three
        // lines of which the menu can show the first two, the second is returned.
        for (int i = speechList.Count - 1; i >= 0; i--)
            if (menu is null || speechList[i].MenuCanShow(menu))
                return speechList[i];
        return null;
    }

    public Char? GetSpeakingCharacter(Menu? menu = null) => GetLatestSpeech(menu)?.GetSpeakingCharacter();

    public string GetSpeaker(Menu? menu = null) => GetLatestSpeech(menu)?.GetSpeaker(Options.GetLanguage()) ?? "";

    public AudioSource? GetNarratorAudioSource()
    {
        // The source of narratorSound is preferred. One is built only when there is none, and the
        // result is kept so that later calls reuse it until it is no longer alive.
        if (!_narratorAudioSource.Alive())
            _narratorAudioSource = narratorSound.OrNull()?.audioSource ?? CreateNarrator();
        return _narratorAudioSource;
    }

    /// <summary>Plays the sound of one more letter appearing.</summary>
    public virtual void PlayScrollAudio(Char? speaker)
    {
        SpeechManager manager = KickStarter.speechManager;
        // A speaker's own clip goes before the general one, while narration has a separate clip
        // without a further fallback.
        AudioClip? clip = speaker is null
            ? manager.narrationTextScrollCLip
            : speaker.textScrollClip.OrNull() ?? manager.textScrollCLip;
        if (!clip.Alive() || GetScrollAudioSource(speaker) is not { } source)
            return;
        // Unless a sound is wanted for every character, letters that appear while the source is
        // still sounding add none, so a clip that lasts three letters is not restarted by the
        // second.
        if (manager.playScrollAudioEveryCharacter || !source.IsSounding)
            source.PlayOnce(clip);
    }

    /// <summary>The mouth shapes of a line, in the order of their times.</summary>
    public virtual List<LipSyncShape> GenerateLipSyncShapes(
        LipSyncMode mode,
        int lineID,
        Char? speaker,
        string language = "",
        string text = "",
        AudioClip? audioClip = null,
        TextAsset? lipsyncFile = null
    )
    {
        SpeechManager manager = KickStarter.speechManager;
        LipSyncReader reader = new(manager.phonemes, manager.lipSyncSpeed);
        if (mode == LipSyncMode.FromSpeechText)
        {
            // When audio is not translated, the voice still speaks the original language, so the
            // mouth must follow the original text and not the translated one. In language 2 with
            // translateAudio off, the text of the manager's line is read, and the given text only
            // when that line is missing.
            bool isVoicedInOriginal = lineID >= 0 && !manager.translateAudio && Options.GetLanguage() > 0;
            reader.ReadText(isVoicedInOriginal ? manager.GetLine(lineID)?.text ?? text : text, audioClip);
        }
        else if (mode != LipSyncMode.Salsa2D && CanUseLipSyncFile(lineID, speaker))
        {
            // A file passed in by the caller wins over the lookup, but even that one is read only
            // when CanUseLipSyncFile agrees.
            lipsyncFile ??= KickStarter.runtimeLanguages.GetSpeechLipsyncFile<TextAsset>(lineID, speaker);
            if (lipsyncFile is not null)
                reader.ReadFile(mode, lipsyncFile);
        }
        return reader.GetShapes();
    }

    /// <summary>
    /// File-based shapes need a registered line and a living speaker, so narration gets none.
    /// </summary>
    private static bool CanUseLipSyncFile(int lineID, Char? speaker) =>
        lineID >= 0
        && speaker.Alive()
        && KickStarter.speechManager is { searchAudioFiles: true } manager
        && manager.UseFileBasedLipSyncing();

    private Speech Add(Speech speech)
    {
        speechList.Add(speech);
        KickStarter.runtimeVariables.AddToSpeechLog(speech.log);
        KickStarter.playerMenus.AssignSpeechToMenu(speech);
        // A silent line cannot affect ducking or other voices, so the audio steps are skipped.
        if (!speech.hasAudio)
            return speech;

        if (KickStarter.speechManager.relegateBackgroundSpeechAudio)
        {
            // The new line is already in the list, so its speaker is passed as the exception to
            // keep this loop from cutting off the voice that is just starting.
            foreach (Speech other in speechList)
                other.EndBackgroundSpeechAudio(except: speech.speaker);
        }
        // Runs after the line is listed, so AudioIsPlaying can already count it.
        KickStarter.stateHandler.UpdateAllMaxVolumes();
        return speech;
    }

    private void EndSpeech(Speech speech, bool stopCharacter)
    {
        // A listener may have ended the line already.
        if (!speechList.Remove(speech))
            return;
        // Menus and state handler are reached through Optional with null checks, so a line can
        // still be ended while either is absent.
        KickStarter.Optional.playerMenus?.RemoveSpeechFromMenu(speech);
        // A living speaker is stopped through the character. For narration, or a speaker that is
        // gone, only the line's own audio can be ended.
        if (stopCharacter && speech.speaker.Alive())
            speech.speaker.StopSpeaking();
        else if (stopCharacter)
            speech.EndSpeechAudio();
        // Set before the event is raised, so listeners and others who still hold the line see it
        // as dead.
        speech.isAlive = false;
        if (speech.hasAudio)
            KickStarter.Optional.stateHandler?.UpdateAllMaxVolumes();
        EventManager.Call_OnStopSpeech(speech, speech.speaker);
    }

    /// <summary>
    /// Returns the oldest match. A null speaker matches narration, which is how the callers ask for
    /// it.
    /// </summary>
    private Speech? FindBySpeaker(Char? speaker)
    {
        foreach (Speech speech in speechList)
            if (speech.speaker == speaker)
                return speech;
        return null;
    }

    private void OnChangeVolume(SoundType soundType, float volume)
    {
        if (soundType != SoundType.Speech)
            return;
        foreach (Speech speech in speechList)
            speech.UpdateVolume();
    }

    /// <summary>
    /// Used when narratorSound supplies no source. The sound type is assigned before SetMaxVolume,
    /// so that call already sees a speech sound.
    /// </summary>
    private static AudioSource CreateNarrator()
    {
        GameObject narrator = new("Narrator");
        FerrowVersionHandler.PutInFolder(narrator, "_Sounds");
        AudioSource source = narrator.Add<AudioSource>();
        source.Spatial = 0;
        TaleGame.AssignMixerGroup(source, SoundType.Speech);
        Sound sound = narrator.Add<Sound>();
        sound.soundType = SoundType.Speech;
        sound.SetMaxVolume();
        return source;
    }

    /// <summary>
    /// Tries the speaker's source if the manager prefers it, then the kept default, then the
    /// scene's default. Null comes with a warning, and PlayScrollAudio then stays silent.
    /// </summary>
    private AudioSource? GetScrollAudioSource(Char? speaker)
    {
        bool prefersSpeaker = KickStarter.speechManager.speechScrollAudioSource == SpeechScrollAudioSource.Speech;
        if (prefersSpeaker && speaker?.speechAudioSource.OrNull() is { } speakerSource)
            return speakerSource;

        _defaultAudioSource = _defaultAudioSource.OrNull() ?? KickStarter.sceneSettings.defaultAudioSource;
        if (_defaultAudioSource is not null)
            return _defaultAudioSource;

        if (prefersSpeaker && speaker is not null)
        {
            TLWDebug.LogWarning(
                $"Cannot play text scroll audio clip as the speaking character, {speaker.Name}, has no speech audio source defined",
                speaker
            );
        }
        else
            TLWDebug.LogWarning("Cannot play text scroll audio clip as no 'Default sound' has been defined in the Scene Manager");
        return null;
    }
}
