/*
 * Polls the static Cursor settings and passes them on to the game window. Update copies the
 * visibility each time, but switches the mouse hold and builds a new system cursor only when
 * something differs from the values kept in the fields. Dispose frees the last cursor built.
 */
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;
using Game = Microsoft.Xna.Framework.Game;

namespace Ferrow.Window;

/// <summary>Applies the game's cursor settings to the window: texture, visibility and lock.</summary>
internal sealed class CursorFeed(Game game) : IDisposable
{
    private Texture? _texture;
    private int _version;
    private System.Numerics.Vector2 _hotSpot;
    private MouseCursor? _shown;
    private bool _isLocked;

    public void Update()
    {
        game.IsMouseVisible = Cursor.IsShown;
        if (_isLocked != Cursor.IsHeld)
            Sdl.HoldMouse(_isLocked = Cursor.IsHeld);

        Texture? texture = Cursor.Picture.OrNull();
        // The version catches new pixels in the same texture object.
        if (texture == _texture && (texture is null || texture.Version == _version) && Cursor.HotSpot == _hotSpot)
            return;
        _texture = texture;
        _version = texture?.Version ?? 0;
        // Has to be set before MakeCursor, which reads it.
        _hotSpot = Cursor.HotSpot;
        MouseCursor? old = _shown;
        _shown = texture is null ? null : MakeCursor(texture);
        Microsoft.Xna.Framework.Input.Mouse.SetCursor(_shown ?? MouseCursor.Arrow);
        // Freed only after SetCursor has put another in its place. The shared arrow is never
        // stored in _shown, so it is not disposed.
        old?.Dispose();
    }

    public void Dispose() => _shown?.Dispose();

    /// <summary>A system cursor takes rows from the top, with straight alpha.</summary>
    private MouseCursor MakeCursor(Texture texture)
    {
        var rows = new uint[texture.Pixels.Length];
        Texture.FlipRows(texture.Pixels, texture.Width, rows);
        using var copy = new Texture2D(game.GraphicsDevice, texture.Width, texture.Height);
        copy.SetData(rows);
        return MouseCursor.FromTexture2D(copy, (int)_hotSpot.X, (int)_hotSpot.Y);
    }
}
