namespace TLW;

/// <summary>A player's jump: reads its input, launches the rigid body or character controller, and detects the landing.</summary>
internal sealed class PlayerJump(Player player)
{
    public bool IsInAir { get; private set; }

    private CharacterBody Body => player.Body;

    /// <summary>A game in which nothing could come of a jump need not define the input.</summary>
    public bool IsRequested(StateHandler state) =>
        (Body.Controller is not null || Body.Rigidbody is not null || EventManager.OnPlayerJump is not null)
        && !player.jumpingLocked
        && !state.MovementIsOff
        && player.motionControl == MotionControl.Automatic
        && KickStarter.playerInput.InputGetButtonDown("Jump")
        && state.IsInGameplay();

    public bool TryStart(bool mustBeGrounded, bool mustNotBeMidJump)
    {
        if (IsInAir && mustNotBeMidJump)
            return false;
        if (player.activePath is not null)
        {
            if (!Body.HasCollider)
                TLWDebug.Log($"{player.Name} has no Collider component", player);
            return false;
        }
        if (mustBeGrounded && !player.IsGrounded() && !(Body.Controller is not null && Body.IsNearGround()))
            return false;

        bool isCapable = player.IsCapableOfJumping();
        if (isCapable)
            TakeOff();
        else if (player.motionControl != MotionControl.Automatic)
            return false;
        else if (Body.Rigidbody is not null)
            TLWDebug.Log("Player cannot jump without a non-kinematic Rigidbody component.", player);
        else
            TLWDebug.Log("Player cannot jump without a Rigidbody or Character Controller.", player);

        // Also raised for a player without physics, so that a listener can perform the jump.
        EventManager.Call_OnPlayerJump(player);
        return isCapable;
    }

    public void EndOnLanding()
    {
        if (IsInAir && !Body.IsTakingOff && player.IsGrounded())
            End();
    }

    public void End() => IsInAir = false;

    private void TakeOff()
    {
        IsInAir = true;
        float jumpSpeed = KickStarter.settingsManager.jumpSpeed;
        if (Body.Controller is not null)
        {
            Body.LaunchController(jumpSpeed);
            return;
        }
        Body.LaunchRigidbody(jumpSpeed);
        if (player.ignoreGravity)
        {
            TLWDebug.LogWarning(
                $"{player.Name} is jumping - but 'Ignore gravity?' is enabled in the Player Inspector. Is this correct?",
                player
            );
        }
    }
}
