namespace Veskar;

/// <summary>
/// Lets the player lead his friend in whatever way he likes: clicks send him somewhere, and arrow keys or the stick steer him.
/// What was used last counts, and the pointer is out of the way while he steers.
/// </summary>
[Order(-100)] // before the framework's frame, which is to see this very click or key
public class MovementByDevice : Component
{
    /// <summary>Sticks never rest exactly in the middle.</summary>
    private const float Rest = 0.25f;

    public override void OnReady() => Steer(false);

    public override void OnUpdate()
    {
        Mouse mouse = Input.Mouse;
        bool isSteered = new Vector2(Input.Axis("Horizontal"), Input.Axis("Vertical")).Length() > Rest;
        if (isSteered)
            Steer(true);
        else if (mouse.WasPressed(0) || mouse.Delta.Length() > 1)
            Steer(false);
    }

    private static void Steer(bool isSteered)
    {
        KickStarter.settingsManager.movementMethod = isSteered ? MovementMethod.Direct : MovementMethod.PointAndClick;
        KickStarter.playerCursor.ForceOffCursor = isSteered;
    }
}
