namespace Ferrow;

/// <summary>Unpacks a sound file from its beginning to its end.</summary>
internal interface ISoundReader
{
    int Channels { get; }
    int Rate { get; }

    /// <summary>Samples of each channel.</summary>
    int Samples { get; }

    /// <summary>Fills the span with what comes next; what the file lacks stays silent.</summary>
    void Read(Span<short> into);
}
