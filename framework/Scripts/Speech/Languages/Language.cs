/*
 * Holds the settings of one language, whose position in the list is its number. RuntimeLanguages
 * works on copies of these.
 */
namespace TLW;

/// <summary>A language that the game can be played in.</summary>
public class Language
{
    public string name = "";
    public bool isRightToLeft;
    public string audioAssetBundle = "";
    public string lipsyncAssetBundle = "";
    /// <summary>
    /// Index of the language that stands in for a missing translation or while this one is
    /// disabled; 0 is the original.
    /// </summary>
    public int fallbackLanguageIndex;
    public bool isDisabled;

    public Language() { }

    public Language(string name, bool isRightToLeft, string audioAssetBundle, string lipsyncAssetBundle)
    {
        this.name = name;
        this.isRightToLeft = isRightToLeft;
        this.audioAssetBundle = audioAssetBundle;
        this.lipsyncAssetBundle = lipsyncAssetBundle;
    }

    public Language(Language other)
        : this(other.name, other.isRightToLeft, other.audioAssetBundle, other.lipsyncAssetBundle)
    {
        fallbackLanguageIndex = other.fallbackLanguageIndex;
        isDisabled = other.isDisabled;
    }
}
