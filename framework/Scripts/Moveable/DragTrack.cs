namespace TLW;

/// <summary>The track that a dragged object keeps to.</summary>
public abstract class DragTrack : Component
{
}
