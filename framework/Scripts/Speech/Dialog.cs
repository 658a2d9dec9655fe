namespace TLW;

/// <summary>The lines that are being spoken in the scene. Not built yet.</summary>
public class Dialog : Component
{
    public void OnInitialiseScene() { }

    public void _Update() { }

    public void _LateUpdate() { }

    public void EndSpeechByCharacter(Char character) { }

    public void KillDialog(
        bool stopCharacter,
        bool forceMenusOff,
        SpeechMenuLimit limit = SpeechMenuLimit.All,
        SpeechMenuType type = SpeechMenuType.All,
        string limitToCharacters = ""
    ) { }
}
