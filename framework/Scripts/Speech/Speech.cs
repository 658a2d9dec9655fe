namespace TLW;

/// <summary>A line that is being spoken.</summary>
public class Speech
{
    public Char? speaker;
    public int lineID = -1;
    public bool noAnimation;

    public Char? GetSpeakingCharacter() => speaker.OrNull();

    public bool IsAnimating() => !noAnimation;
}
