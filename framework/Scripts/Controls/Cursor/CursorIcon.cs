/*
 * Keeps a verb's label, translation ID and icon, and answers with its label text and input button
 * name. GetLabel fetches the text through Translate and caches it for the current language, while
 * GetButtonName builds its name from the label or the ID. Both cached values carry the label they
 * were made from, with the language or the ID, so a change to one of these rebuilds the value on
 * the next call.
 */
namespace TLW;

/// <summary>A verb that the player can choose, such as "Use" or "Look at", with its icon.</summary>
public class CursorIcon : CursorIconBase, ITranslatable
{
    private const float DefaultSize = 0.04f;

    public bool dontCycle;
    public string label = "Icon 1";
    public int lineID = -1;
    public int id;

    private (string Label, int Language, string Text)? _cachedLabel;
    private (string Label, int ID, string Name)? _cachedButtonName;

    public CursorIcon() => size = DefaultSize;

    public CursorIcon(CursorIcon cursorIcon) => Copy(cursorIcon, true);

    /// <summary>Creates an icon with the lowest ID that is not in use.</summary>
    public CursorIcon(int[] idArray)
        : this()
    {
        id = NewID.For(idArray);
        label = $"Icon {id + 1}";
    }

    /// <summary>
    /// The base Copy calls the virtual ClearCache, so the cached label is dropped as well. Without
    /// includeTranslation the copy gets line ID -1 and does not share the source's translation.
    /// </summary>
    public void Copy(CursorIcon cursorIcon, bool includeTranslation)
    {
        base.Copy(cursorIcon);
        dontCycle = cursorIcon.dontCycle;
        label = cursorIcon.label;
        id = cursorIcon.id;
        lineID = includeTranslation ? cursorIcon.lineID : -1;
    }

    public string GetLabel(int languageNumber)
    {
        if (!KickStarter.Optional.runtimeLanguages.Alive())
            return TaleGame.ConvertTokens(label, languageNumber);
        // Another language bypasses the cache, so the entry for the current language stays in
        // place.
        if (languageNumber != Options.GetLanguage())
            return TaleGame.ConvertTokens(Translate(languageNumber), languageNumber);
        if (_cachedLabel is not { } cached || cached.Label != label || cached.Language != languageNumber)
            UpdateLabel(languageNumber);
        // The cache holds the text with its tokens still in it, so they are converted anew on each
        // call.
        return TaleGame.ConvertTokens(_cachedLabel!.Value.Text, languageNumber);
    }

    public void UpdateLabel(int languageNumber) => _cachedLabel = (label, languageNumber, Translate(languageNumber));

    public override void ClearCache()
    {
        base.ClearCache();
        _cachedLabel = null;
    }

    /// <summary>The name of the input button that selects this verb.</summary>
    public string GetButtonName()
    {
        // The label "Look at" gives "Icon_Lookat"; an empty label with ID 3 gives "Icon_3".
        if (_cachedButtonName is not { } cached || cached.Label != label || cached.ID != id)
            _cachedButtonName = cached = (label, id, label.Length > 0 ? "Icon_" + label.Replace(" ", "") : $"Icon_{id}");
        return cached.Name;
    }

    public string GetTranslatableString(int index) => label;

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.CursorIcon;

    private string Translate(int languageNumber) =>
        KickStarter.runtimeLanguages.GetTranslation(label, lineID, languageNumber, TLW_TextType.CursorIcon);
}
