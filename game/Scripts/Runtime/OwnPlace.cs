namespace Veskar;

/// <summary>On a friend, for when nobody plays him: when he has stepped out of the player's way, he goes back to his place once that is free.</summary>
public class OwnPlace : Component
{
    /// <summary>How far away from it the player must be.</summary>
    public float room = 2.4f;

    /// <summary>Seconds that he waits before he goes.</summary>
    public float patience = 2.5f;

    private Player? _character;
    private Vector3? _place;
    private float _waited;

    public override void OnWake() => _character = GameObject.Get<Player>();
    public override void OnEnable() => EventManager.OnBeforeChangeScene += OnBeforeChangeScene;
    public override void OnDisable() => EventManager.OnBeforeChangeScene -= OnBeforeChangeScene;

    public override void OnUpdate()
    {
        if (_character is not { } character) return;
        if (character.IsActivePlayer()) _place = null;
        else if (character.isEvadingPlayer) _place ??= Transform.Position;
        else if (_place is { } place && character.charState == CharState.Idle) GoBack(character, place);
    }

    private void GoBack(Player character, Vector3 place)
    {
        if (Vector3.Distance(place, Transform.Position) < 0.1f)
        {
            character.SetLookDirection(-Vector3.UnitZ, false);
            _place = null;
            return;
        }
        // Meanwhile he doesn't turn his back on whoever wanted to pass.
        if (KickStarter.player is { } player) character.SetLookDirection(player.Transform.Position.X < Transform.Position.X ? -Vector3.UnitX : Vector3.UnitX, false);
        _waited = IsFree(place) ? _waited + Time.Delta : 0;
        if (_waited < patience) return;
        character.MoveToPoint(place, usePathfinding: true);
        _waited = 0;
    }

    private bool IsFree(Vector3 place) => KickStarter.player is not { } player || Vector3.Distance(place, player.Transform.Position) > room;

    /// <summary>He has time enough while nobody is there to see it.</summary>
    private void OnBeforeChangeScene(string nextSceneName)
    {
        if (_place is { } place && IsFree(place)) _character!.Teleport(place);
    }
}
