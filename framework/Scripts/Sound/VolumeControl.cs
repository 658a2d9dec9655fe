namespace TLW;

/// <summary>Whether volumes are set on sources or on mixer groups.</summary>
public enum VolumeControl
{
    AudioSources,
    AudioMixerGroups,
}
