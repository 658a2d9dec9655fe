namespace TLW;

/// <summary>A region of a track that a dragged object settles in.</summary>
public class TrackSnapData
{
}
