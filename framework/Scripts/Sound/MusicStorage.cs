namespace TLW;

/// <summary>A track of music or ambience.</summary>
public class MusicStorage
{
    public int ID;
    public string label = "";
    public AudioClip? audioClip;
    public float relativeVolume = 1;
}
