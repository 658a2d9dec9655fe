namespace Ferrow;

public class TrackClip
{
    public string Name = "";
    public double Start;
    public double Duration;
    public double EaseIn;
    public double EaseOut;
    public virtual ClipBehaviour? Create(Director director) => throw null!;
}
