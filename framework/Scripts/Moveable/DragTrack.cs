namespace TLW;

/// <summary>The track that a dragged object keeps to. Not built yet.</summary>
public abstract class DragTrack : Component { }
