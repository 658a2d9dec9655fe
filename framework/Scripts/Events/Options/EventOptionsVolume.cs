/*
 * Runs with the new volume when the sound type that changed is the one chosen in volumeType.
 */
namespace TLW;

/// <summary>One of the volumes changes.</summary>
public class EventOptionsVolume : EventBase
{
    public VolumeType volumeType;

    public override string EventName => "OnChangeVolume";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.Float, "Volume")];

    public override void Register() => EventManager.OnChangeVolume += OnChangeVolume;

    public override void Unregister() => EventManager.OnChangeVolume -= OnChangeVolume;

    private void OnChangeVolume(SoundType soundType, float volume)
    {
        // The two enums are compared by member name, not by number, so the names in VolumeType
        // must stay spelled as in SoundType.
        if (soundType.ToString() == volumeType.ToString())
            Run(volume);
    }

    public enum VolumeType
    {
        Music,
        SFX,
        Speech,
    }
}
