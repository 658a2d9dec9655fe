namespace TLW;

/// <summary>Steers the player by keys or a stick: relative to the camera, with tank controls, or along a locked path.</summary>
internal sealed class DirectControl
{
    private const float TankDeadZone = 0.3f;

    private Vector2 _lastFrameMoveKeys;
    private Vector3 _cameraAlignedInput;

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static bool IsRunHeld => KickStarter.playerInput.playerIsControlledRunning;

    /// <summary>The direction to face that input means: up on the stick is away from the camera.</summary>
    public static Vector3 AlignToCamera(Vector2 keys) =>
        SceneSettings.IsTopDown()
            ? new Vector3(keys.X, 0, keys.Y)
            : MainCamera.ForwardVector() * keys.Y + MainCamera.RightVector() * keys.X;

    /// <summary>On a locked path the input only chooses between going on and turning back.</summary>
    public static void DirectControlPlayerPath(Player player, Vector2 keys)
    {
        if (keys == Vector2.Zero)
        {
            player.SlowDown();
            return;
        }

        Vector3 toNode = player.GetTargetPosition() - player.Transform.Position;
        float agreement = Vector3.Dot(
            AlignToCamera(keys),
            Maths.Direction(SceneSettings.IsFerrow2D() ? Char.ToLook(toNode) : toNode)
        );
        if (agreement > 0.5f)
            player.StartMoving(IsRunHeld);
        else if (agreement < -0.5f)
            player.ReverseDirectPathDirection();
    }

    public void DirectControlPlayer(Player player, bool isFirstPerson, Vector2 keys)
    {
        Transform? targetLock = player.DirectMovementTargetLock;
        player.CancelPathfindRecalculations();

        // Steering overrides a route, which would otherwise turn the player back to its next node in every frame.
        if (keys != Vector2.Zero && player.IsPathfinding())
            player.EndPath();

        bool isRelative = Settings.directMovementType == DirectMovementType.RelativeToCamera;
        bool strafes = isFirstPerson || targetLock is not null;
        if (isRelative && keys != Vector2.Zero)
            Steer(player, keys, isFirstPerson, strafes);
        else if (isRelative)
            StopSteering(player, strafes);

        if (targetLock is not null)
            player.SetLookDirection(Char.ToLook(targetLock.Position - player.Transform.Position), true);
        else if (!isRelative && (keys != Vector2.Zero || !IsWalkingToDestination(player)))
        {
            TurnLikeTank(player, keys.X, isAnalogue: isFirstPerson || Settings.magnitudeAffectsDirect);
            MoveLikeTank(player, keys.Y);
        }
    }

    private void Steer(Player player, Vector2 keys, bool isFirstPerson, bool strafes)
    {
        // The two keys of a diagonal are rarely released in the same frame, so the remaining one is ignored for a frame.
        bool isReleased = (keys.X == 0 && _lastFrameMoveKeys.X != 0) || (keys.Y == 0 && _lastFrameMoveKeys.Y != 0);
        _lastFrameMoveKeys = keys;
        if (isReleased)
            return;

        if (!KickStarter.playerInput.cameraLockSnap)
        {
            bool usesPerspective =
                !strafes && Settings.directMovementPerspective && SceneSettings.CameraPerspective == CameraPerspective.ThreeD;
            _cameraAlignedInput = usesPerspective ? AlignToLineOfSight(player, keys) : AlignToCamera(keys);
        }
        player.StartMoving(IsRunHeld && (player.canRunInReverse || !isFirstPerson || keys.Y >= 0));

        if (strafes)
        {
            player.SetMoveDirection(Char.ToWorld(_cameraAlignedInput), Settings.firstPersonMovementSmoothing);
            return;
        }
        player.SetLookDirection(_cameraAlignedInput, Settings.directTurnMode == DirectTurnMode.Snap);
        if (Settings.directTurnMode == DirectTurnMode.Independent)
            player.SetMoveDirection(Char.ToWorld(_cameraAlignedInput), true);
        else
            player.SetMoveDirectionAsForward();
    }

    /// <summary>Up on the stick leads straight away from the camera's position, wherever on the screen the player is.</summary>
    private static Vector3 AlignToLineOfSight(Player player, Vector2 keys)
    {
        if (KickStarter.CameraMainTransform is not { } camera)
            return AlignToCamera(keys);
        Vector3 sight = Maths.Direction(player.Transform.Position - camera.Position);
        return (keys.Y * sight - keys.X * Vector3.Cross(sight, camera.Up)) with { Y = 0 };
    }

    private static void StopSteering(Player player, bool strafes)
    {
        if (player.charState != CharState.Move || IsWalkingToDestination(player))
            return;
        if (Settings.stopTurningWhenReleaseInput && !strafes)
        {
            player.SetLookDirection(player.TransformForward, false);
            player.SetMoveDirectionAsForward();
        }
        player.charState = CharState.Decelerate;
    }

    private static void TurnLikeTank(Player player, float input, bool isAnalogue)
    {
        if (MathF.Abs(input) <= (isAnalogue ? 0 : TankDeadZone))
            player.StopTankTurning();
        else if (input < 0)
            player.TankTurnLeft(isAnalogue ? -input : 1);
        else
            player.TankTurnRight(isAnalogue ? input : 1);
    }

    private static void MoveLikeTank(Player player, float input)
    {
        if (input != 0)
            player.StartMoving(IsRunHeld && (input > 0 || player.canRunInReverse));
        else if (player.charState == CharState.Move)
            player.charState = CharState.Decelerate;
        else
            return;

        if (input < 0 || (input == 0 && player.IsReversing()))
            player.SetMoveDirectionAsBackward();
        else
            player.SetMoveDirectionAsForward();
    }

    private static bool IsWalkingToDestination(Player player) => player.IsMovingToHotspot() || player.IsPathfinding();
}
