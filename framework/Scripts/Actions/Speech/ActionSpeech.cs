namespace TLW;

/// <summary>Has a character, or nobody, say something.</summary>
public class ActionSpeech : Action
{
    public Char? speaker;
    public string messageText = "";
    public int lineID = -1;
    public bool isBackground;

    /// <summary>The speaker keeps still.</summary>
    public bool noAnimation;
    public bool play2DHeadAnim;
    public string headClip2D = "";
    public int headLayer;
    public bool play2DMouthAnim;
    public string mouthClip2D = "";
    public int mouthLayer;

    public override ActionCategory Category => ActionCategory.Dialogue;
    public override string Title => "Play speech";
    public override string Description => "Has a character, or nobody, say something.";

    public Char? Speaker => speaker.OrNull();

    /// <summary>The list must go on, though nobody is heard.</summary>
    public override float Run()
    {
        LogWarning($"Cannot say \"{messageText}\" - speech is not built yet.");
        return 0;
    }
}
