namespace TLW;

/// <summary>A region of a track that a dragged object settles in. Not built yet.</summary>
public class TrackSnapData { }
