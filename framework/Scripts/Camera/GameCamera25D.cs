namespace TLW;

/// <summary>
/// A fixed camera for a 2.5D scene: 3D characters in front of a pre-rendered background. Switching to or from it is always
/// a cut, because the background only fits this one view.
/// </summary>
public class GameCamera25D : _Camera
{
    public BackgroundImage? backgroundImage;

    /// <summary>Moves the vanishing point, to match a background that was cropped off-centre.</summary>
    public Vector2 perspectiveOffset;

    public override Vector2 GetPerspectiveOffset() => perspectiveOffset;

    /// <summary>Shows this camera's background, hides all others, and lets the main camera draw over it.</summary>
    public void SetActiveBackground()
    {
        if (!backgroundImage.Alive())
            return;

        // The others go first: turning an image off clears its texture, which this one may share.
        List<BackgroundImage> images = [];
        Scenes.FindAll(images);
        foreach (BackgroundImage image in images)
        {
            if (image != backgroundImage)
                image.TurnOff();
        }
        backgroundImage.TurnOn();
        KickStarter.mainCamera?.PrepareForBackground();
    }
}
