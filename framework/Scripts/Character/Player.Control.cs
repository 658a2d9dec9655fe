namespace TLW;

/// <summary>In the player's hands: where he may go, and how he takes what he is told.</summary>
public partial class Player
{
    public PlayerMoveLock runningLocked;
    public bool upMovementLocked;
    public bool downMovementLocked;
    public bool leftMovementLocked;
    public bool rightMovementLocked;
    public bool freeAimLocked;
    public bool jumpingLocked;

    /// <summary>Keeps the head from turning to the selected hotspot.</summary>
    public bool lockHotspotHeadTurning;

    /// <summary>Keys and sticks can't lead him off the walkable area of a 2D scene.</summary>
    public bool autoStickToNavMesh;

    /// <summary>The player has switched running on, or off where that is usual.</summary>
    public bool toggleRun { get; set; }

    public bool AllDirectionsLocked() => upMovementLocked && downMovementLocked && leftMovementLocked && rightMovementLocked;

    public void SetHotspotHeadTurnLock(bool state) => lockHotspotHeadTurning = state;

    public override void SetHeadTurnTarget(
        Transform? target,
        Vector3 targetOffset,
        bool isInstant,
        HeadFacing headFacing = HeadFacing.Manual
    )
    {
        if (headFacing == HeadFacing.Hotspot && lockHotspotHeadTurning && IsActivePlayer())
            ClearHeadTurnTarget(false, HeadFacing.Hotspot);
        else
            base.SetHeadTurnTarget(target, targetOffset, isInstant, headFacing);
    }

    public override bool CanBeDirectControlled() =>
        KickStarter.stateHandler.gameState == GameState.Normal
        && KickStarter.settingsManager.movementMethod is MovementMethod.Direct or MovementMethod.FirstPerson
        && !(upMovementLocked || downMovementLocked || leftMovementLocked || rightMovementLocked);

    /// <summary>A stick that is pushed half way makes him walk more slowly.</summary>
    protected override float GetTargetSpeed()
    {
        float speed = base.GetTargetSpeed();
        SettingsManager settings = KickStarter.settingsManager;
        bool isSteered =
            settings.magnitudeAffectsDirect
            && settings.movementMethod == MovementMethod.Direct
            && IsActivePlayer()
            && !IsMovingToHotspot()
            && KickStarter.stateHandler.IsInGameplay();
        if (!isSteered)
            return speed;
        float restraint = (1 - MathF.Min(KickStarter.playerInput.moveKeys.Length(), 1)) / 2;
        return MathF.Max(speed - restraint, 0);
    }

    private void Obey()
    {
        hotspotDetector.OrNull()?._Update();

        StateHandler state = KickStarter.stateHandler;
        if (activePath is not null)
            GoOn(FollowsPaths(state));
        else if (charState == CharState.Move && !state.IsInGameplay() && !state.IsPaused())
            StartDecelerating();
    }

    /// <summary>Where keys and sticks move him, a path alone doesn't set him going while the player can play.</summary>
    private bool FollowsPaths(StateHandler state)
    {
        SettingsManager settings = KickStarter.settingsManager;
        return settings.movementMethod switch
        {
            MovementMethod.PointAndClick or MovementMethod.None => true,
            MovementMethod.StraightToCursor when settings.singleTapStraight || PathfindUpdateFrequency > 0 => true,
            _ => state.IsInCutscene() || IsMovingToHotspot(),
        };
    }

    private void SnapToNavMesh2D()
    {
        if (
            !SceneSettings.IsFerrow2D()
            || IsMovingAlongPath()
            || KickStarter.settingsManager.movementMethod == MovementMethod.PointAndClick
        )
            return;
        if (KickStarter.sceneSettings.navMesh.OrNull() is not { PolygonCollider2Ds.Length: > 0 } navMesh)
            return;

        Vector2 place = Transform.Position.AsVector2(),
            nearest = navMesh.GetNearestPoint(place);
        if (!Maths.Same(nearest, place))
            Teleport(new Vector3(nearest, Transform.Position.Z));
    }
}
