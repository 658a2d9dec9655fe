/*
 * Turns aim, touch and key input into first-person movement, with Update as the entry point. It
 * picks a touch scheme first; with another input method the scheme counts as CustomInput. Except
 * in the two-touch case, free aim is applied before the player's movement is handled through
 * DirectControl, DragControl or the look-only branch.
 */
namespace TLW;

/// <summary>First-person movement: free aim turns the player and pitches the camera; keys or a touch scheme move the player.</summary>
internal static class FirstPersonControl
{
    private const float DefaultSensitivity = 15;

    private static SettingsManager Settings => KickStarter.settingsManager;

    public static void Update(Player player, DirectControl direct, Vector2 keys)
    {
        FirstPersonTouchScreen scheme =
            Settings.inputMethod == InputMethod.TouchScreen
                ? Settings.firstPersonTouchScreen
                : FirstPersonTouchScreen.CustomInput;
        // Zero touches also come here, because DragPlayerTouch is what slows the walk once the
        // drag has ended. Exactly one touch falls through to the aiming below and only turns the
        // view.
        if (scheme == FirstPersonTouchScreen.OneTouchToTurnAndTwoTouchesToMove && KickStarter.playerInput.InputTouchCount() != 1)
        {
            DragControl.DragPlayerTouch(player, keys);
            return;
        }

        FirstPersonControlPlayer(player);
        if (scheme == FirstPersonTouchScreen.CustomInput)
            direct.DirectControlPlayer(player, true, keys);
        else if (scheme == FirstPersonTouchScreen.OneTouchToMoveAndTurn)
            DragControl.DragPlayer(player, false, keys);
        else
            DragPlayerLook(player);
    }

    private static void FirstPersonControlPlayer(Player player)
    {
        Vector2 aim = KickStarter.playerInput.GetFreeAim();
        // The cap grows with the frame time: a threshold of 5 at 0.02 seconds gives 3, so an aim
        // of (6, 0) becomes (3, 0), shortened without changing its direction.
        float limit = Settings.dragWalkThreshold * 30 * Time.Delta;
        if (aim.Length() > limit)
            aim *= limit / aim.Length();

        FirstPersonCamera? camera = player.FirstPersonCameraComponent;
        camera?.IncreasePitch(-aim.Y);
        player.SetRotation(Maths.Angles(player.TransformRotation).Y + aim.X * (camera?.sensitivity.X ?? DefaultSensitivity));
        player.ForceTurnFloat(2 * aim.X);
    }

    /// <summary>A touch that only turns the view still deselects the hotspot.</summary>
    private static void DragPlayerLook(Player player)
    {
        if (
            KickStarter.playerInput.GetMouseState() == MouseState.SingleClick
            && !player.AllDirectionsLocked()
            && PlayerMovement.IsCursorFree
        )
            KickStarter.playerInteraction.DeselectHotspot();
    }
}
