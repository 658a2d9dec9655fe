namespace TLW;

/// <summary>The game's texts and languages, and how speech behaves.</summary>
public class SpeechManager : DataAsset
{
}
