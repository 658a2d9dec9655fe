namespace TLW;

/// <summary>The character's display name and its translations.</summary>
public partial class Char : ITranslatable
{
    public string speechLabel = ""; // empty: the object's name
    public int lineID = -1;

    private string _cachedLabel = "";

    /// <summary>The translation line of the current name.</summary>
    public int displayLineID { get; internal set; } = -1;

    public string GetTranslatableString(int index) => speechLabel;

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Character;

    public string GetName(int languageNumber = 0)
    {
        if (speechLabel.Length == 0)
            return Name;
        if (languageNumber != Options.GetLanguage())
            return Translate(languageNumber);
        if (_cachedLabel.Length == 0)
            UpdateLabel(languageNumber);
        return _cachedLabel;
    }

    /// <summary>
    /// Renames the character, with the new name's translation line; without one, the original name's line is used.
    /// </summary>
    public void SetName(string newName, int _lineID)
    {
        if (newName.Length > 0)
        {
            speechLabel = newName;
            displayLineID = _lineID >= 0 ? _lineID : lineID;
        }
        else
            TLWDebug.Log($"Character {GetName(0)} cannot have a blank name.", this);
        UpdateLabel(Options.GetLanguage());
    }

    public void UpdateLabel(int languageNumber)
    {
        if (speechLabel.Length > 0)
            _cachedLabel = Translate(languageNumber);
    }

    private void OnChangeLanguage(int language) => UpdateLabel(language);

    private string Translate(int language) =>
        KickStarter.Optional.runtimeLanguages?.GetTranslation(speechLabel, displayLineID, language, TLW_TextType.Character)
        ?? speechLabel;
}
