namespace Ferrow.Tests;

/// <summary>A sound that is 0.5 throughout: easy to recognise in a mix.</summary>
internal sealed class HalfLoud(float seconds) : ISoundReader
{
    public int Channels => 1;
    public int Rate => 48000;
    public int Samples => (int)(seconds * Rate);

    public void Read(int firstSample, Span<short> into) => into.Fill(16384);
}
