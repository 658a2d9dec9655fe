namespace TLW;

/// <summary>A picture for the cursor, a verb or a portrait. The frames of an animated one lie in rows on one sheet.</summary>
public class CursorIconBase
{
    public Texture? texture;
    public bool isAnimated;
    public int numFrames = 1;
    public int numRows = 1;
    public int numCols = 1;
    public float size = 0.015f;
    public float animSpeed = 4; // frames a second
    public Vector2 clickOffset;

    private readonly Dictionary<int, Sprite> _frames = [];
    private Sprite? _whole;
    private float _startTime;

    public Sprite? GetSprite() =>
        texture.Alive() ? _whole ??= new Sprite(texture, new Rect(0, 0, texture.Width, texture.Height)) : null;

    /// <summary>One of the frames; after the last one it begins again.</summary>
    public Sprite? GetAnimatedSprite(int frameIndex)
    {
        if (!texture.Alive())
            return null;
        int frame = Math.Max(frameIndex, 0) % Math.Max(numFrames, 1);
        if (!_frames.TryGetValue(frame, out Sprite? sprite))
            _frames[frame] = sprite = new Sprite(texture, AreaOf(texture, frame));
        return sprite;
    }

    /// <summary>The frame whose time it is. A picture that is not active rests at its first one.</summary>
    public Sprite? GetAnimatedSprite(bool isActive)
    {
        if (!isActive)
            Reset();
        return GetAnimatedSprite((int)((Time.Now - _startTime) * animSpeed));
    }

    /// <summary>Back to the first frame.</summary>
    public void Reset() => _startTime = Time.Now;

    public void ReplaceTexture(Texture? newTexture)
    {
        if (newTexture == texture)
            return;
        texture = newTexture;
        _whole = null;
        _frames.Clear();
    }

    private Rect AreaOf(Texture sheet, int frame)
    {
        (float width, float height) = ((float)sheet.Width / Math.Max(numCols, 1), (float)sheet.Height / Math.Max(numRows, 1));
        (int row, int column) = Math.DivRem(frame, Math.Max(numCols, 1));
        return new Rect(column * width, sheet.Height - (row + 1) * height, width, height);
    }
}
