namespace TLW;

/// <summary>What he is called, in each language.</summary>
public partial class Char : ITranslatable
{
    public string speechLabel = ""; // none: the name of his object
    public int lineID = -1;

    private string _cachedLabel = "";

    /// <summary>The line that his present name is translated by.</summary>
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

    /// <summary>Gives him another name, with the line that translates it; without one, that of his first name stays.</summary>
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
