namespace TLW;

/// <summary>
/// A character that the player does not control. He can follow somebody and step out of the player's way; whatever he decides,
/// he then does like every character.
/// </summary>
public partial class NPC : Char
{
    public override void _Update()
    {
        Decide();
        base._Update();
    }

    public void TurnOn() => GameObject.MoveToLayer(KickStarter.settingsManager.hotspotLayer);

    /// <summary>Nobody can click on him any more.</summary>
    public void TurnOff() => GameObject.MoveToLayer(KickStarter.settingsManager.deactivatedLayer);

    /// <summary>Moves him far out of the picture, for the player who takes his place if there is one.</summary>
    public void HideFromView(Player? player = null)
    {
        Halt(true);
        Teleport(Transform.Position + new Vector3(100, -100, 100));
        if (player.Alive())
        {
            TLWDebug.Log(
                $"NPC '{GetName()}' was moved out of the way to make way for the associated Player '{player.GetName()}'.",
                this
            );
        }
    }

    public override string ToString() => $"NPC {GetName()}";

    /// <summary>What he does of his own accord in this frame.</summary>
    protected virtual void Decide()
    {
        Evade();
        Follow();
        GoOn();
    }

    /// <summary>Sets him walking along his path, unless he has to turn first.</summary>
    protected void GoOn(bool mayWalk = true)
    {
        if (!IsMovingAlongPath())
            return;
        if (IsTurningBeforeWalking())
        {
            if (charState == CharState.Custom)
                charState = CharState.Idle;
            else if (charState == CharState.Move)
                StartDecelerating();
        }
        else if (mayWalk)
            charState = CharState.Move;
    }
}
