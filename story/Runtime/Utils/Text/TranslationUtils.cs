/*
 * Turns a line ID and its English text into display text. The public look-ups end in
 * GetTranslation, which picks the translation or the English fallback and passes it to StringUtils
 * for formatting. System texts are found by key, and the code's own messages by their English
 * wording. SetLanguage changes the option that CurrentLanguageId reads, so later look-ups follow
 * it at once.
 */
namespace Corvel;

/// <summary>Picks texts in the current language from the speech manager's line table, formatted for display.</summary>
public static class TranslationUtils
{
    /// <summary>The language that the texts were written in.</summary>
    public static int EnglishLanguageId => 0;
    public static int CurrentLanguageId => Options.GetLanguage();
    public static bool IsCurrentLanguageEnglish => IsLanguageEnglish(CurrentLanguageId);

    public static bool IsLanguageEnglish(int langId) => langId == EnglishLanguageId;

    public static string GetTranslationInGame(int lineId, string englishFallback) =>
        GetTranslation(lineId, englishFallback, CurrentLanguageId);

    /// <summary>The line as it is displayed in each language that has it.</summary>
    public static IEnumerable<string> GetAllTranslations(int lineId, string englishFallback) =>
        Enumerable
            .Range(0, 1 + (KickStarter.speechManager.GetLine(lineId)?.translationText.Count ?? 0))
            .Select(langId => GetTranslation(lineId, englishFallback, langId));

    public static string GetSystemTextInGame(KnownSystemText key)
    {
        // Entries are matched by the enum member's name, so renaming a member also requires
        // changing its key in the settings.
        string name = key.ToString();
        List<SystemTranslation> texts = SettingsResolver.Settings.TranslationSettings.SystemTranslations;
        SystemTranslation text = texts.ExactlyOne(it => it.Key == name, $"system text \"{name}\"");
        return GetTranslationInGame(text.LineId, text.OriginalText);
    }

    /// <summary>Formats a message of the code's own. A line with exactly this English text translates it, if the game has one.</summary>
    public static string FormatMessageInGame(string englishFormat, params object[] values)
    {
        // The match is exact, so rewording a message in code cuts it off from its translation.
        // Values are filled in after display formatting and do not pass through it. A translation
        // must not use a placeholder number beyond the given values, or string.Format throws.
        SpeechLine? line = IsCurrentLanguageEnglish ? null : KickStarter.speechManager.lines.Find(it => it.text == englishFormat);
        return string.Format(line is null ? englishFormat : GetTranslationInGame(line.lineID, englishFormat), values);
    }

    public static void SetLanguage(int langId)
    {
        if (langId == CurrentLanguageId)
            return;
        // A disabled language is replaced by English. This runs after the equality test, so asking
        // again for the language in use changes nothing, even if it is disabled.
        if (SettingsResolver.Settings.DisabledLanguages.Contains(langId))
        {
            Log.Message($"Selected langId {langId} is disabled");
            langId = EnglishLanguageId;
        }
        Options.SetLanguage(langId);
        Log.Message($"Lang updated (text:{Options.GetLanguageName()} voice:{Options.GetVoiceLanguageName()})");
    }

    /// <summary>
    /// Only the naming convention mode looks for the clip, by the path built for this line and
    /// character. The addressable mode answers true without a search.
    /// </summary>
    public static bool CheckHasAudioClip(int lineId, Char? character)
    {
        SpeechManager speech = KickStarter.speechManager;
        return speech.referenceSpeechFiles switch
        {
            ReferenceSpeechFiles.ByAddressable => true,
            ReferenceSpeechFiles.ByNamingConvention => Assets.Find<AudioClip>(
                speech.GetAutoAssetPathAndName(lineId, character, "", false)
            )
                is not null,
            _ => throw new NotImplementedException($"Unsupported speech reference mode: {speech.referenceSpeechFiles}"),
        };
    }

    private static string GetTranslation(int lineId, string englishFallback, int langId)
    {
        // The list has no English entry, so language 2 reads index 1. An ID of -1, an unknown
        // line, a list that is too short and a blank translation all lead to the English fallback,
        // which is still formatted under the requested language.
        string? translation =
            lineId == -1 || IsLanguageEnglish(langId)
                ? null
                : KickStarter.speechManager.GetLine(lineId)?.translationText.ElementAtOrDefault(langId - 1);
        return StringUtils.FormatForDisplay(string.IsNullOrWhiteSpace(translation) ? englishFallback : translation, langId);
    }
}
