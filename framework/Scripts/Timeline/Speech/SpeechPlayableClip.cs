namespace TLW;

/// <summary>The line of a speech clip.</summary>
public class SpeechPlayableData
{
    public int lineID = -1;
    public string messageText = "";
    public bool isBackground;
}

/// <summary>A clip of a <see cref="SpeechTrack"/>.</summary>
public class SpeechPlayableClip : TrackClip
{
    public SpeechPlayableData speechPlayableData = new();

    /// <summary>Handed over by the track, which makes its mixer just before its clips make their behaviours.</summary>
    internal SpeechPlayableMixer? Mixer { get; set; }

    public override ClipBehaviour? Create(Director director)
    {
        SpeechPlayableMixer? mixer = Mixer;
        Mixer = null; // the clip is an asset and must not keep a scene's speaker alive
        return mixer is null ? null : new SpeechPlayableBehaviour(speechPlayableData, mixer);
    }
}
