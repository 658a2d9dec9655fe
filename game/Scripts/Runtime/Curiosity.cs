namespace Veskar;

/// <summary>On a friend, for when nobody plays him: he looks at the one who is being played, when that one is near.</summary>
public class Curiosity : Component
{
    public float distance = 6;

    /// <summary>Where people look at each other: about the height of a head, for somebody of full size.</summary>
    public Vector3 eyes = new(0, 2.8f, 0);

    /// <summary>A glance gives way to whatever he is told to look at, and nobody keeps a record of it.</summary>
    private const HeadFacing Glance = HeadFacing.Hotspot;

    private Char? _character;
    private Player? _watched;

    public override void OnWake() => _character = GameObject.Get<Char>();

    public override void OnUpdate()
    {
        if (_character is not { } character)
            return;
        Player? interesting = FindInteresting(character);
        if (interesting == _watched)
            return;

        _watched = interesting;
        if (interesting != null)
            character.SetHeadTurnTarget(interesting.Transform, eyes * interesting.Transform.LocalScale.Y, false, Glance);
        else
            character.ClearHeadTurnTarget(false, Glance);
    }

    private Player? FindInteresting(Char character)
    {
        if (KickStarter.player is not { } player || player == character || character.charState != CharState.Idle)
            return null;
        Vector3 way = player.Transform.Position - character.Transform.Position;
        bool isBehind = Vector3.Dot(Char.ToLook(way), character.TransformForward) < -0.3f * way.Length();
        return way.Length() < distance && !isBehind ? player : null;
    }
}
