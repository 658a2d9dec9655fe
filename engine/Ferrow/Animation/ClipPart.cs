namespace Ferrow;

/// <summary>What a clip does to one object: keys for its place and look, pictures one after the other, or both.</summary>
internal sealed class ClipPart
{
    /// <summary>The object's path below the animated one ("Body/Arm"); empty for that one itself.</summary>
    public string Path = "";
    public List<ClipKey> Keys = [];
    public List<Sprite> Frames = [];

    /// <summary>Pictures a second.</summary>
    public float Rate = 12;

    public float Length => Math.Max(Keys.Count > 0 ? Keys[^1].Time : 0, Frames.Count / Rate);

    public Sprite FrameAt(double time) =>
        // A hair ahead, for a sum of frame times may lie just below the whole number that it stands for.
        Frames[Math.Clamp((int)(time * Rate + 0.001), 0, Frames.Count - 1)];
}
