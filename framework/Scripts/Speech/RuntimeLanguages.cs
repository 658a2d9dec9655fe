namespace TLW;

/// <summary>The game's texts in the player's language. Not built yet: translations.</summary>
public class RuntimeLanguages : Component
{
    public void OnInitPersistentEngine() => KickStarter.speechManager.Upgrade();

    /// <summary>The original text, unless a line of that number has been translated.</summary>
    public string GetTranslation(string originalText, int lineID, int language, TLW_TextType textType) => originalText;

    public string GetCurrentLanguageText(int lineID) => "";

    /// <summary>One text for each language but the original.</summary>
    public string[] GetTranslations(int lineID) => [];

    public bool LanguageReadsRightToLeft(int languageIndex)
    {
        List<Language> languages = KickStarter.speechManager.Languages;
        return languageIndex >= 0 && languageIndex < languages.Count && languages[languageIndex].isRightToLeft;
    }
}
