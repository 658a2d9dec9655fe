namespace TLW;

/// <summary>Which volume setting applies to the sound of scrolling text.</summary>
public enum SpeechScrollAudioSource
{
    SFX,
    Speech,
}
