namespace Ferrow;

/// <summary>Decodes a sound file. One thread at a time may read.</summary>
internal interface ISoundReader
{
    int Channels { get; }
    int Rate { get; }

    /// <summary>The number of samples per channel.</summary>
    int Samples { get; }

    /// <summary>Fills the span with interleaved values from a sample on; what the file lacks stays silent.</summary>
    void Read(int firstSample, Span<short> into);

    /// <summary>Frees the memory that decoding takes, if any. The next read sets the decoder up again.</summary>
    void Close() { }
}
