namespace Corvel;

/// <summary>A line of the story. By itself it does nothing.</summary>
public class InkLine : InkElement
{
    /// <summary>Filled by design-time tools. In play the story action runs each tag as an element of its own.</summary>
    public List<InkTag> Tags { get; } = [];

    /// <summary>Filled by design-time tools.</summary>
    public List<InkDivert> Diverts { get; } = [];

    public static InkLine Parse(string fullText, InkPath? inkPath, InkProcessingInfo? processingInfo = null) =>
        new()
        {
            fullText = fullText,
            inkPath = inkPath,
            ProcessingInfo = processingInfo,
        };

    public override string ToString() => ProcessingInfo?.ToString() ?? fullText;

    protected override void BindInk()
    {
        foreach (InkTag tag in Tags)
            tag.Bind();
    }

    protected override float RunInk(ActionCustomRunInk inkAction) => defaultPauseTime;
}
