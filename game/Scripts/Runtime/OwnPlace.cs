namespace Veskar;

/// <summary>
/// On a friend, for when nobody plays him: he doesn't stay where he hides the one who is being played, and when he has made way
/// he goes back to his place once that is free.
/// </summary>
public class OwnPlace : Component
{
    /// <summary>Whoever is so far behind him is seen over his head.</summary>
    private const float Deep = 2;

    /// <summary>How far away from it everybody else must be.</summary>
    public float room = 2.4f;

    /// <summary>Seconds that he waits before he goes.</summary>
    public float patience = 2.5f;

    /// <summary>How much of the picture he takes at full size.</summary>
    public float width = 1.2f;

    private Player? _character;
    private Vector3? _place;
    private float _waited;

    public override void OnWake() => _character = GameObject.Get<Player>();

    public override void OnEnable() => EventManager.OnBeforeChangeScene += OnBeforeChangeScene;

    public override void OnDisable() => EventManager.OnBeforeChangeScene -= OnBeforeChangeScene;

    public override void OnUpdate()
    {
        if (_character is not { } character || KickStarter.player is not { } player)
            return;
        if (character == player)
            _place = null;
        else if (character.isEvadingPlayer)
            _place ??= Transform.Position;
        else if (character.charState != CharState.Idle)
            _waited = 0;
        else if (Hides(player))
            StepBeside(character, player);
        else if (_place is { } place)
            GoBack(character, player, place);
    }

    private bool Hides(Player player)
    {
        Vector3 way = player.Transform.Position - Transform.Position;
        return player.charState == CharState.Idle && way.Y is > 0 and < Deep && MathF.Abs(way.X) < width * Transform.LocalScale.Y;
    }

    /// <summary>To the side where he nearly is already, or else to the other.</summary>
    private void StepBeside(Player character, Player player)
    {
        _waited += Time.Delta;
        if (_waited < 0.3f || KickStarter.sceneSettings.navMesh is not { } ground)
            return;
        _waited = 0;

        Vector3 own = Transform.Position,
            seen = player.Transform.Position;
        float step = 1.5f * width * Transform.LocalScale.Y,
            side = own.X < seen.X ? -step : step;
        if (!TryGo(side))
            TryGo(-side);

        bool TryGo(float aside)
        {
            Vector2 goal = ground.GetNearestPoint(new Vector2(seen.X + aside, own.Y));
            if (MathF.Abs(goal.X - seen.X) < width * Transform.LocalScale.Y)
                return false;
            _place ??= own;
            character.MoveToPoint(new Vector3(goal, own.Z), usePathfinding: true);
            return true;
        }
    }

    private void GoBack(Player character, Player player, Vector3 place)
    {
        if (Vector3.Distance(place, Transform.Position) < 0.1f)
        {
            character.SetLookDirection(-Vector3.UnitZ, false);
            _place = null;
            return;
        }

        // Meanwhile he doesn't turn his back on whoever wanted to pass.
        character.SetLookDirection(player.Transform.Position.X < Transform.Position.X ? -Vector3.UnitX : Vector3.UnitX, false);
        _waited = IsFree(place) ? _waited + Time.Delta : 0;
        if (_waited < patience)
            return;
        character.MoveToPoint(place, usePathfinding: true);
        _waited = 0;
    }

    private bool IsFree(Vector3 place)
    {
        foreach (Char other in KickStarter.stateHandler.Characters)
        {
            if (other != _character && Vector3.Distance(place, other.Transform.Position) <= room)
                return false;
        }
        return true;
    }

    /// <summary>He has time enough while nobody is there to see it.</summary>
    private void OnBeforeChangeScene(string nextSceneName)
    {
        if (_place is { } place && IsFree(place))
            _character!.Teleport(place);
    }
}
