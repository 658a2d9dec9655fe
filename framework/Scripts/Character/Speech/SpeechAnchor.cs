/*
 * InWorld takes the first source there is: a placement object, the capsule height, the top of a
 * renderer's bounds, or the bare position. OnScreen projects that point to viewport coordinates,
 * with y counted from the top.
 */
namespace TLW;

/// <summary>Finds the point above a character's head to which its subtitles are anchored.</summary>
internal static class SpeechAnchor
{
    /// <summary>The screen x that hides the subtitle of a character behind the camera.</summary>
    private const float OffScreen = 5;

    public static Vector3 InWorld(Char character)
    {
        if (character.speechMenuPlacement.Alive())
            return character.speechMenuPlacement.Position;

        Vector3 position = character.Transform.Position;
        if (character.Body.CapsuleHeight is { } height)
        {
            // A height of 2 with a sprite scaled by 1.5 puts the anchor 3 units from the
            // character's position.
            if (character.SpriteView.Renderer is { } sprite)
                height *= sprite.Transform.LocalScale.Y;
            return position + (SceneSettings.IsTopDown() ? Vector3.UnitZ : Vector3.UnitY) * height;
        }
        if (FindBodyRenderer(character) is { Bounds: var bounds })
            position.Y = bounds.Center.Y + bounds.Extents.Y;
        return position;
    }

    public static Vector2 OnScreen(Char character, bool keepWithinScreen)
    {
        if (KickStarter.CameraMain is not { } camera)
            return default;
        Vector3 point = camera.WorldToViewport(InWorld(character));
        bool isBehindCamera = point.Z < 0;
        // Kept within the screen, an x of 0.2 becomes 0.3. Otherwise x is set beyond the right
        // edge, which lies at 1.
        if (isBehindCamera)
            point.X = keepWithinScreen ? 0.5f - point.X : OffScreen;
        return new Vector2(point.X, 1 - point.Y);
    }

    private static Renderer? FindBodyRenderer(Char character)
    {
        if (character.SpriteView.Renderer is { Sprite: not null } sprite)
            return sprite;
        GameObject? body = character.spriteChild.OrNull()?.GameObject;
        return body?.Get<SkeletonAnimation>(Scope.Children) ?? body?.Get<Renderer>();
    }
}
