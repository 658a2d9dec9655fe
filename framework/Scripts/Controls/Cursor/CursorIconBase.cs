namespace TLW;

/// <summary>
/// An image for the cursor, a verb, a portrait or a menu. An animated one is a sprite sheet
/// whose frames run left to right, top to bottom.
/// </summary>
public class CursorIconBase
{
    public Texture? texture;
    public bool isAnimated;
    public int numFrames = 1;
    public int numRows = 1;
    public int numCols = 1;

    /// <summary>A fraction of the playable screen width.</summary>
    public float size = 0.015f;

    /// <summary>Frames per second, multiplied by each frame's entry in <see cref="frameSpeeds"/>.</summary>
    public float animSpeed = 4;
    public bool endAnimOnLastFrame;
    public bool skipFirstFrameWhenLooping;

    /// <summary>Shifts the image from the pointer, in fractions of its size, with y downwards.</summary>
    public Vector2 clickOffset;
    public float[] frameSpeeds = [];
    public bool alwaysAnimate;

    private readonly SpriteSheetCache _cache = new();
    private float _frameIndex;
    private long _lastAdvanceFrame = -1;

    private bool HasFrames => isAnimated && numFrames > 0;

    /// <summary>Draws the icon around a screen point (from the bottom left) and returns its texture.</summary>
    public Texture? Draw(Vector2 centre, bool canAnimate = true)
    {
        if (!texture.Alive())
            return null;
        Rect area = TaleGame.GUIBox(centre, GetPixelWidth() / Math.Max(TLWScreen.width, 1));
        area.X += clickOffset.X * area.Width;
        area.Y += clickOffset.Y * area.Height;
        Gui.Draw(texture, area, Fit.Inside, HasFrames ? GetAnimatedRect(Advance(canAnimate)) : null);
        return texture;
    }

    /// <summary>Draws the icon over a GUI rectangle; it animates while active.</summary>
    public void DrawAsInteraction(Rect rect, bool isActive)
    {
        if (texture.Alive())
            Gui.Draw(texture, rect, Fit.Stretch, HasFrames ? GetAnimatedRect(Advance(isActive)) : null);
    }

    /// <summary>The width at which <see cref="Draw"/> draws the icon.</summary>
    public float GetPixelWidth()
    {
        if (KickStarter.cursorManager.cursorRendering == CursorRendering.Hardware && texture.Alive())
            return texture.Width * (HasFrames ? GetAnimatedRect(0).Width : 1);
        return size * (KickStarter.mainCamera?.GetPlayableScreenArea(false).Width ?? TLWScreen.width);
    }

    /// <summary>The current frame of the running animation, in fractions of the sheet.</summary>
    public Rect GetAnimatedRect() => GetAnimatedRect(Advance(true));

    /// <summary>A frame in fractions of the sheet, from its bottom left. Indices past the last frame wrap.</summary>
    public Rect GetAnimatedRect(int frameIndex)
    {
        int columns = Math.Max(numCols, 1);
        int rows = Math.Max(numRows, 1);
        int frame = Math.Max(frameIndex, 0) % Math.Clamp(numFrames, 1, columns * rows);
        return new Rect((float)(frame % columns) / columns, (float)(rows - 1 - frame / columns) / rows, 1f / columns, 1f / rows);
    }

    public Sprite? GetSprite() => texture.Alive() ? _cache.GetSprite(texture, new Rect(0, 0, 1, 1)) : null;

    public Sprite? GetAnimatedSprite(int frameIndex) =>
        texture.Alive() ? _cache.GetSprite(texture, GetAnimatedRect(frameIndex)) : null;

    /// <summary>The current frame; an inactive icon rests on its first one.</summary>
    public Sprite? GetAnimatedSprite(bool isActive) => HasFrames ? GetAnimatedSprite(Advance(isActive)) : GetSprite();

    /// <summary>The current frame as a texture of its own, for the system cursor and for widgets.</summary>
    public Texture? GetAnimatedTexture(bool canAnimate = true) =>
        texture.Alive() && HasFrames ? _cache.GetTexture(texture, GetAnimatedRect(Advance(canAnimate))) : texture.OrNull();

    public string GetName() => texture.Alive() ? texture.Name : "";

    /// <summary>Restarts the animation.</summary>
    public void Reset()
    {
        if (!isAnimated)
            return;
        if (numFrames < 1)
            TLWDebug.LogWarning("Cannot have an animated cursor with less than one frame");
        _frameIndex = 0;
        animSpeed = Math.Max(animSpeed, 0);
    }

    public void ReplaceTexture(Texture? newTexture)
    {
        if (newTexture == texture)
            return;
        texture = newTexture;
        ClearCache();
    }

    public virtual void ClearCache() => _cache.Clear();

    public void Copy(CursorIconBase source)
    {
        texture = source.texture;
        isAnimated = source.isAnimated;
        numFrames = source.numFrames;
        numRows = source.numRows;
        numCols = source.numCols;
        size = source.size;
        animSpeed = source.animSpeed;
        endAnimOnLastFrame = source.endAnimOnLastFrame;
        skipFirstFrameWhenLooping = source.skipFirstFrameWhenLooping;
        clickOffset = source.clickOffset;
        frameSpeeds = [.. source.frameSpeeds];
        alwaysAnimate = source.alwaysAnimate;
        _frameIndex = 0;
        ClearCache();
    }

    /// <summary>Gives every frame a speed factor; new frames get 1.</summary>
    public void SyncFrameSpeeds()
    {
        if (frameSpeeds.Length != numFrames)
            frameSpeeds =
            [
                .. Enumerable
                    .Range(0, Math.Max(numFrames, 0))
                    .Select(frame => frameSpeeds.ElementAtOrDefault(frame) is > 0 and float speed ? speed : 1),
            ];
    }

    /// <summary>Moves the animation on, at most once a frame and in real time, and returns the frame to show.</summary>
    private int Advance(bool canAnimate)
    {
        if (numFrames < 1 || (!canAnimate && !alwaysAnimate))
        {
            _frameIndex = 0;
            return 0;
        }

        int firstFrame = skipFirstFrameWhenLooping && numFrames > 1 ? 1 : 0;
        _frameIndex = Math.Clamp(_frameIndex, firstFrame, numFrames);
        if (_lastAdvanceFrame != Time.Frame)
        {
            _lastAdvanceFrame = Time.Frame;
            SyncFrameSpeeds();
            _frameIndex += Time.RealDelta * Math.Max(animSpeed * frameSpeeds[Math.Min((int)_frameIndex, numFrames - 1)], 0);
        }
        if (_frameIndex >= numFrames)
            _frameIndex = endAnimOnLastFrame ? numFrames - 1 : firstFrame + (_frameIndex - numFrames) % (numFrames - firstFrame);
        return (int)_frameIndex;
    }
}
