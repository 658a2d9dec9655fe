namespace TLW;

/// <summary>Whose volume the sound of scrolling text obeys.</summary>
public enum SpeechScrollAudioSource
{
    SFX,
    Speech,
}
