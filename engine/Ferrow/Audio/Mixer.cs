namespace Ferrow;

public sealed class Mixer : FerrowObject
{
    public MixerGroup? Find(string group) => throw null!;
    public IReadOnlyList<string> Snapshots { get => throw null!; }
    public float? GetLevel(string parameter) => throw null!;
    public bool SetLevel(string parameter, float decibels) => throw null!;
    public bool MoveTo(string snapshot, float seconds) => throw null!;
    public bool MoveTo(ReadOnlySpan<string> snapshots, ReadOnlySpan<float> weights, float seconds) => throw null!;
}
