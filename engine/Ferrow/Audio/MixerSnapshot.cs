namespace Ferrow;

/// <summary>A snapshot of a mixer, for content and code that refer to it as an asset: "Sounds/main:Under water".</summary>
public sealed class MixerSnapshot : FerrowObject
{
    internal MixerSnapshot(Mixer mixer, string name)
    {
        Mixer = mixer;
        Name = name;
    }

    /// <summary>The mixer that it belongs to.</summary>
    public Mixer Mixer { get; }

    /// <summary>Moves the mixer from its present mix to this snapshot, in real time.</summary>
    public void MoveTo(float seconds) => Mixer.MoveTo(Name, seconds);
}
