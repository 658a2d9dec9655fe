namespace Ferrow;

/// <summary>A second of silence. It stands for a sound that cannot be read, so that whatever refers to the sound goes on.</summary>
internal sealed class Silence : ISoundReader
{
    public int Channels => 1;
    public int Rate => 44100;
    public int Samples => Rate;

    public void Read(int firstSample, Span<short> into) => into.Clear();
}
