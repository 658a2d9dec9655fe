/*
 * Roots the source tree: it has no story or parent of its own and is named after its file without
 * the extension.
 */
namespace Corvel;

/// <summary>The root of the source tree.</summary>
public sealed class InkStory(string filePath)
    : InkDivertableContainer(
        null,
        null,
        Path.GetFileNameWithoutExtension(filePath),
        new InkProcessingInfo(filePath, 1, null, null, null)
    )
{
    public string FilePath { get; } = filePath;
    public List<InkKnot> Knots { get; } = [];
    public List<InkFunction> Functions { get; } = [];
}
