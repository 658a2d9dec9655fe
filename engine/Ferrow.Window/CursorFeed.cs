using Microsoft.Xna.Framework.Input;
using Game = Microsoft.Xna.Framework.Game;

namespace Ferrow.Window;

/// <summary>Applies the game's cursor settings to the window: texture, visibility and lock.</summary>
internal sealed class CursorFeed(Game game, TextureCache textures) : IDisposable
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
        if (texture == _texture && (texture is null || texture.Version == _version) && Cursor.HotSpot == _hotSpot)
            return;
        _texture = texture;
        _version = texture?.Version ?? 0;
        _hotSpot = Cursor.HotSpot;
        MouseCursor? old = _shown;
        _shown = texture is null ? null : textures.MakeCursor(texture, (int)_hotSpot.X, (int)_hotSpot.Y);
        Microsoft.Xna.Framework.Input.Mouse.SetCursor(_shown ?? MouseCursor.Arrow);
        old?.Dispose();
    }

    public void Dispose() => _shown?.Dispose();
}
