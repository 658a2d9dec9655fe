/*
 * Turns a variable's value into display text and keeps its translations. GetValue formats by type
 * and hands pop-ups to GetPopUpForIndex, which picks a label from a translation, the shared labels
 * or the variable's own. CreateRuntimeTranslations fills the array both read from, using the line
 * that TranslatedLine selects. Language 0 stands for the untranslated text, so language n is at
 * index n - 1.
 */
namespace TLW;

/// <summary>A variable's display text, its pop-up labels, and their translations.</summary>
public partial class GVar
{
    /// <summary>One text for each language from language 1 on. All labels of a pop-up are one text, joined by "]".</summary>
    private string[] _runtimeTranslations = [];

    /// <summary>The display text. The language applies only if the variable is translatable.</summary>
    public string GetValue(int languageNumber = 0)
    {
        if (!canTranslate)
            languageNumber = 0;
        // A string falls back to textVal when its language has no entry: with two translations,
        // language 2 reads index 1 and language 3 gets textVal.
        return type switch
        {
            VariableType.Boolean => val == 1 ? "True" : "False",
            VariableType.Integer => SaveText.Of(val),
            VariableType.String => languageNumber > 0 && languageNumber <= _runtimeTranslations.Length
                ? _runtimeTranslations[languageNumber - 1]
                : textVal,
            VariableType.Float => SaveText.Of(floatVal),
            VariableType.PopUp => GetPopUpForIndex(val, languageNumber),
            VariableType.Vector3 => $"({SaveText.Of(vector3Val.X)}, {SaveText.Of(vector3Val.Y)}, {SaveText.Of(vector3Val.Z)})",
            VariableType.GameObject => NameOf(gameObjectVal),
            VariableType.FerrowObject => NameOf(objectVal),
            _ => "",
        };
    }

    /// <summary>The chosen label in the player's language.</summary>
    public string PopUpValue => GetPopUpForIndex(val, Options.GetLanguage());

    public int GetNumPopUpValues() => popUpID > 0 ? SharedLabels?.Length ?? 0 : popUps.Length;

    public string GetPopUpForIndex(int index, int language = 0)
    {
        // The IntegerValue setter clamps to the label count minus one, so a pop-up without labels
        // is set to -1 and shows as empty.
        if (index < 0)
            return "";

        if (language > 0)
        {
            if (_runtimeTranslations.Length == 0)
                CreateRuntimeTranslations();
            // For "Rot]Blau", index 1 gives "Blau". A translation with too few labels gives empty
            // text; only a missing language falls through to the untranslated labels.
            if (language <= _runtimeTranslations.Length)
                return _runtimeTranslations[language - 1].Split(']').ElementAtOrDefault(index) ?? "";
        }
        return popUpID > 0 ? SharedLabels?.GetValue(index) ?? "" : popUps.ElementAtOrDefault(index) ?? "";
    }

    public string GetPopUpsString() => popUpID > 0 ? SharedLabels?.GetPopUpsString() ?? "" : string.Join(']', popUps);

    public void CreateRuntimeTranslations()
    {
        // Outside play or without the languages component, the existing translations stay as they
        // are.
        if (!App.IsPlaying || KickStarter.Optional.runtimeLanguages is not { } languages)
            return;
        _runtimeTranslations = HasTranslations() ? languages.GetTranslations(TranslatedLine) ?? [] : [];
    }

    public string[] GetTranslations() => _runtimeTranslations;

    public bool HasTranslations() => canTranslate && type is VariableType.String or VariableType.PopUp;

    public string GetTranslatableString(int index) =>
        type switch
        {
            VariableType.PopUp => GetPopUpsString(),
            VariableType.String => textVal,
            _ => "",
        };

    public int GetTranslationID(int index) => type == VariableType.String ? textValLineID : popUpsLineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Variable;

    private PopUpLabelData? SharedLabels => KickStarter.Optional.variablesManager?.GetPopUpLabelData(popUpID);

    /// <summary>
    /// A positive popUpID selects the shared labels' line instead of the variable's own; -1 is used
    /// if they are missing or can't be translated.
    /// </summary>
    private int TranslatedLine
    {
        get
        {
            if (type == VariableType.String)
                return textValLineID;
            if (popUpID <= 0)
                return popUpsLineID;
            return SharedLabels is { } shared && shared.CanTranslate() ? shared.LineID : -1;
        }
    }

    /// <summary>
    /// Both variables then hold the same array, so its entries must not be edited in place.
    /// </summary>
    private void CopyTranslations(GVar oldVar) =>
        _runtimeTranslations = oldVar.HasTranslations() ? oldVar._runtimeTranslations : [];
}
