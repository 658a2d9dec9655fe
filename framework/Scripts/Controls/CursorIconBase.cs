namespace TLW;

/// <summary>A picture for the cursor, a verb or a portrait, perhaps animated.</summary>
public class CursorIconBase
{
    public Texture? texture;
    public bool isAnimated;
    public int numFrames = 1;
    public int numRows = 1;
    public int numCols = 1;
    public float size = 0.015f;
    public float animSpeed = 4;
    public Vector2 clickOffset;
}
