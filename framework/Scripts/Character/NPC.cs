namespace TLW;

/// <summary>
/// A character that the player does not control. It can follow another character and step out of the player's way;
/// both happen before the base frame update.
/// </summary>
public partial class NPC : Char
{
    public override void _Update()
    {
        Decide();
        base._Update();
    }

    public void TurnOn() => GameObject.MoveToLayer(KickStarter.settingsManager.hotspotLayer);

    /// <summary>Moves the character to the deactivated layer, where clicks do not find it.</summary>
    public void TurnOff() => GameObject.MoveToLayer(KickStarter.settingsManager.deactivatedLayer);

    /// <summary>Teleports the character far out of view, optionally to make way for a player.</summary>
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

    /// <summary>Chooses this frame's path and state.</summary>
    protected virtual void Decide()
    {
        Evade();
        Follow();
        GoOn();
    }

    /// <summary>Starts or continues the walk along the path, unless the character has to turn first.</summary>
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
