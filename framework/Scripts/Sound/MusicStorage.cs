/*
 * Describes one track, which Soundtrack finds by its ID and from which StartTrack takes the clip,
 * mixer group and relative volume.
 */
namespace TLW;

/// <summary>A numbered track of music or ambience.</summary>
public class MusicStorage
{
    public int ID;
    public string label = "";
    public AudioClip? audioClip;
    public float relativeVolume = 1;
    public MixerGroup? overrideMixerGroup;

    public MusicStorage() { }

    public MusicStorage(int[] idArray) => ID = NewID.For(idArray);

    public string Label => label.Length > 0 ? label : audioClip.OrNull()?.Name ?? "Untitled";
}
