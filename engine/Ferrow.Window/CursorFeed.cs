using Microsoft.Xna.Framework.Input;
using Game = Microsoft.Xna.Framework.Game;

namespace Ferrow.Window;

/// <summary>Applies the game's cursor settings to the window: texture, visibility and lock.</summary>
internal sealed class CursorFeed(Game game, TextureCache textures) : IDisposable
{
    private Texture? _picture;
    private int _version;
    private System.Numerics.Vector2 _hotSpot;
    private MouseCursor? _shown;
    private bool _isLocked;

    public void Update()
    {
        game.IsMouseVisible = Cursor.IsShown;
        if (_isLocked != Cursor.IsHeld)
            Sdl.HoldMouse(_isLocked = Cursor.IsHeld);

        Texture? picture = Cursor.Picture.OrNull();
        if (picture == _picture && (picture is null || picture.Version == _version) && Cursor.HotSpot == _hotSpot)
            return;
        (_picture, _version, _hotSpot) = (picture, picture?.Version ?? 0, Cursor.HotSpot);
        MouseCursor? old = _shown;
        _shown = picture is null ? null : textures.MakeCursor(picture, (int)_hotSpot.X, (int)_hotSpot.Y);
        Microsoft.Xna.Framework.Input.Mouse.SetCursor(_shown ?? MouseCursor.Arrow);
        old?.Dispose();
    }

    public void Dispose() => _shown?.Dispose();
}
