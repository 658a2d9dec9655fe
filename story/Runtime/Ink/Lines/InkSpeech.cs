/*
 * Turns one speech line into actions of the framework and queues them on the story action. Parse
 * takes the story's text as it is in play, or cuts the spoken part out of the source line in a
 * design-time check. BindInk then separates the speaker from the words and must come before
 * RunInk, which relies on speakerInfo. RunInk puts any pause before the speech, and CreateSpeech
 * overwrites speechText with its translation.
 */
using System.Text.RegularExpressions;

namespace Corvel;

/// <summary>A speech line: a pause that depends on the speaker, then the framework's speech with translation and voice.</summary>
public sealed partial class InkSpeech : InkTextLine
{
    /// <summary>From this time scale on, a recorded voice could not keep up with the game.</summary>
    private const float VoicelessTimeScale = 1.1f;

    /// <summary>
    /// Starts that rule a source line out as speech. A single "-" is not listed, because IsMatch
    /// examines such lines by themselves.
    /// </summary>
    private static readonly string[] _otherLineStarts =
    [
        "<-",
        "INCLUDE",
        "VAR",
        "CONST",
        "LIST",
        "$",
        "<<",
        "#",
        "~",
        "*",
        "+",
        "{",
        "}",
        "EXTERNAL",
        "=",
    ];

    public SpeakerInfo speakerInfo = null!;
    public string speechText = "";

    /// <summary>
    /// Null when the speaker is no character or has no object in the scene.
    /// </summary>
    private Char? Speaker => speakerInfo.CharacterInfo?.Character;

    [GeneratedRegex(@"- *\(([a-zA-Z0-9_]*)\)")]
    private static partial Regex LabelledGather { get; }

    public static new InkSpeech Parse(string fullText, InkPath? inkPath, InkProcessingInfo? processingInfo = null)
    {
        if (string.IsNullOrWhiteSpace(fullText))
            throw new InkParseException("Empty speech line");
        return new InkSpeech
        {
            fullText = fullText,
            lineText = App.IsPlaying ? fullText : GetEmbeddedSpeechPart(fullText) ?? "",
            inkPath = inkPath,
            ProcessingInfo = processingInfo,
        };
    }

    /// <summary>Whether a line of the story's source is speech.</summary>
    public static bool IsMatch(string line)
    {
        if (line.StartsWith('-'))
            return GetEmbeddedSpeechPart(line) is not null;
        return !string.IsNullOrWhiteSpace(line)
            && !_otherLineStarts.Any(start => line.StartsWith(start, StringComparison.Ordinal));
    }

    /// <summary>The speech in a source line that may be a gather or a branch of a condition; none when it has none.</summary>
    public static string? GetEmbeddedSpeechPart(string line)
    {
        if (!line.StartsWith('-'))
            return line;
        // The test for dashes alone must come before line[1], which would be out of range for the
        // line "-". A ">" there means a divert.
        if (LabelledGather.IsMatch(line) || StringIsOnlyThisChar(line, '-') || line[1] == '>')
            return null;

        int colon = line.IndexOf(':');
        int at = line.IndexOf('@');
        string speech;
        if (colon < 0)
        {
            speech = line.TrimStart('-', ' ');
        }
        else if (at >= 0 && at < colon)
        {
            speech = line[(at + 1)..].Trim();
        }
        else
        {
            // Otherwise the text up to the first colon is a branch's condition and is dropped: "-
            // else: Anna: Hi" gives "Anna: Hi".
            speech = line[(colon + 1)..].Trim();
            if (speech is ['~' or '$', ..])
                return null;
        }
        return string.IsNullOrWhiteSpace(speech) || speech.StartsWith("->", StringComparison.Ordinal) ? null : speech;
    }

    /// <summary>
    /// True for an empty text as well.
    /// </summary>
    public static bool StringIsOnlyThisChar(string text, char c) => !text.AsSpan().ContainsAnyExcept(c);

    protected override void BindInk()
    {
        base.BindInk();
        speakerInfo = FindSpeaker(lineText);
        speechText = lineText.RemoveKnownSpeakers().Trim();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        // A mute line becomes a pause and nothing else; no speech is created and no situation is
        // started.
        if (speakerInfo.SystemSpeaker == KnownSystemSpeaker.Mute)
            return Queue(inkAction, ActionPause.CreateNew(SettingsResolver.Settings.SpeechSettings.PreDelayMute));

        if (NeedsAutomaticSituation())
            SituationBaseCommand.EnsureIsActive(false);
        // The pause is added now and started by Queue below, which appends the speech behind it.
        if (TakePreDelay(inkAction.previousWasSpeech) is { } delay)
            inkAction.runtimeActions.actions.Add(ActionPause.CreateNew(delay));

        ActionSpeech speech = CreateSpeech(inkAction.lineID);
        if (speakerInfo.SystemSpeaker != KnownSystemSpeaker.Title)
            return Queue(inkAction, speech);

        // In the background the speech does not hold up the list, so the timed pause after it
        // decides when the title's After phase begins.
        speech.isBackground = true;
        return Queue(
            inkAction,
            ActionCustomTitleLogic.CreateNew(TitlePhase.Before),
            speech,
            ActionPause.CreateNew(ActionCustomTitleLogic.GetTitleDisplayTime()),
            ActionCustomTitleLogic.CreateNew(TitlePhase.After)
        );
    }

    /// <summary>
    /// Without a speaker in the scene the comparison with null is false, and no situation is
    /// started.
    /// </summary>
    private bool NeedsAutomaticSituation() =>
        !RuntimeInk.GetIsSituation() && Speaker?.Transform.Position.Y > SettingsResolver.Settings.AutoSituationOnSpeechYPosLimit;

    /// <summary>Also clears the story's flag for a first narration's longer delay.</summary>
    private float? TakePreDelay(bool previousWasSpeech)
    {
        SpeechSettings settings = SettingsResolver.Settings.SpeechSettings;
        switch (speakerInfo.SystemSpeaker)
        {
            case KnownSystemSpeaker.Title:
                return settings.PreDelayTitle;
            // This case must stand before the plain narration case. Clearing the flag gives the
            // next narration the ordinary delay.
            case KnownSystemSpeaker.Narration when RuntimeInk.GetVar<bool>(KnownInkVar._shouldDelayBeforeNextNarration):
                RuntimeInk.SetVar(KnownInkVar._shouldDelayBeforeNextNarration, false);
                return settings.PreDelayFirstNarration;
            case KnownSystemSpeaker.Narration:
                return settings.PreDelayNarration;
            default:
                // Null means that no pause action is added at all.
                return previousWasSpeech ? settings.PreDelayBetween : null;
        }
    }

    private ActionSpeech CreateSpeech(int lineID)
    {
        bool usesVoice = false;
        if (KickStarter.speechManager.GetLine(lineID) is not null)
        {
            usesVoice = CanUseVoice(lineID);
            KickStarter.speechManager.syncSubtitlesToAudio = usesVoice && TranslationUtils.IsCurrentLanguageEnglish;
        }

        // The token for a line without text becomes a single space before the translation is
        // looked up.
        speechText = TranslationUtils.GetTranslationInGame(
            lineID,
            speechText == LibraryConstants.Ink_NoTextToken ? " " : speechText
        );
        ActionSpeech speech = ActionSpeech.CreateNew(Speaker, speechText, -1, true);
        // The number ties the speech to its recording, so -1 leaves it as text. The translation
        // above has already used the real number.
        speech.lineID = usesVoice ? lineID : -1;
        speech.playerID = speakerInfo.CharacterInfo?.PlayerId ?? -1;
        speech.isPlayer = speech.playerID >= 0;
        return speech;
    }

    /// <summary>
    /// All four conditions must hold. At a time scale of 1 the voice can play; at 1.1 the line is
    /// shown as text alone.
    /// </summary>
    private bool CanUseVoice(int lineID) =>
        TranslationUtils.CheckHasAudioClip(lineID, Speaker)
        && SettingsResolver.Settings.IsVoiceActingEnabled
        && !AudioMixerUtils.IsSilent(AudioMixerParam.OptionsSpeechVolume)
        && Time.Scale < VoicelessTimeScale;
}
