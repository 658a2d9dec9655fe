namespace TLW;

/// <summary>A translatable word of a hotspot label, such as "Use", "on" or "Walk to".</summary>
public class HotspotPrefix : ITranslatable
{
    public string label = "";
    public int lineID = -1;

    public HotspotPrefix() { }

    public HotspotPrefix(string label) => this.label = label;

    public string GetTranslatableString(int index) => label;

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.HotspotPrefix;
}
