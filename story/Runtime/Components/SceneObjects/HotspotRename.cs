namespace Corvel;

/// <summary>An alternative label for the hotspot on its object, which the story selects by <see cref="name"/>.</summary>
public sealed class HotspotRename : Component, ITranslatable
{
    public string name = "";
    public string newHotspotLabel = "";
    public int lineID = -1;

    public string GetTranslatableString(int index) => newHotspotLabel;

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Hotspot;
}
