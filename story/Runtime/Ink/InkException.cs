namespace Corvel;

/// <summary>A mistake in the story's content. The story action adds the section and the line before it reports one.</summary>
public class InkException(string message, FerrowObject? context = null) : Exception(message)
{
    /// <summary>The scene object, component or asset that the error refers to.</summary>
    public FerrowObject? Context { get; } = context;
}
