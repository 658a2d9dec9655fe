namespace TLW;

/// <summary>A text of the game that can be translated or spoken.</summary>
public class SpeechLine
{
    public int lineID = -1;

    public string GetFilename(string speakerName) => throw new NotImplementedException();
    public string GetAutoAssetPathAndName(string language, bool forLipsync, string overrideName) => throw new NotImplementedException();
}
