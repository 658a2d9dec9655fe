namespace Ferrow;

public sealed class MixerGroup : FerrowObject
{
    public Mixer Mixer { get => throw null!; }
}
