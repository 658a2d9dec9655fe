namespace Corvel;

/// <summary>The speaker of a speech line: a character, or one of the system speakers.</summary>
public sealed class SpeakerInfo
{
    /// <summary>The text before the colon.</summary>
    public string? SpeakerPart { get; set; }
    public CharacterInfo? CharacterInfo { get; set; }
    public KnownSystemSpeaker SystemSpeaker { get; set; }
}

public enum KnownSystemSpeaker
{
    None,
    Narration,
    Title,
    Mute,
}
