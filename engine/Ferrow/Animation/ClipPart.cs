namespace Ferrow;

/// <summary>A clip's animation of one object: keyframes, a sprite sequence (flipbook), or both.</summary>
internal sealed class ClipPart
{
    /// <summary>The object's path below the animated root ("Body/Arm"); empty for the root itself.</summary>
    public string Path = "";
    public List<ClipKey> Keys = [];
    public List<Sprite> Frames = [];

    /// <summary>Frames per second.</summary>
    public float Rate = 12;

    public float Length => Math.Max(Keys.Count > 0 ? Keys[^1].Time : 0, Frames.Count / Rate);

    public Sprite FrameAt(double time) =>
        // The small offset absorbs rounding: a sum of frame times may fall just below the whole number.
        Frames[Math.Clamp((int)(time * Rate + 0.001), 0, Frames.Count - 1)];
}
