namespace TLW;

/// <summary>The copies of a soundtrack's earlier tracks that are still fading out in a crossfade.</summary>
internal sealed class OutgoingTracks
{
    private readonly List<MusicCrossfade> _crossfades = [];

    public bool AreFading => _crossfades.Exists(static crossfade => crossfade.Alive());

    /// <summary>Fades out a copy of what the soundtrack is playing.</summary>
    public void Add(Soundtrack soundtrack, float fadeTime)
    {
        // A stopped source keeps its clip; a copy of it would bring the old track back.
        if (
            soundtrack.audioSource is { IsPlaying: true } source
            && MusicCrossfade.FadeOut(soundtrack, source, fadeTime) is { } crossfade
        )
            _crossfades.Add(crossfade);
    }

    public void Update()
    {
        foreach (MusicCrossfade crossfade in _crossfades)
            crossfade.OrNull()?._Update();
        _crossfades.RemoveAll(static crossfade => !crossfade.Alive());
    }

    public void EndWithin(float seconds)
    {
        foreach (MusicCrossfade crossfade in _crossfades)
            crossfade.OrNull()?.EndWithin(seconds);
    }

    public void Stop()
    {
        foreach (MusicCrossfade crossfade in _crossfades)
            crossfade.OrNull()?.Stop();
        _crossfades.Clear();
    }
}
