namespace Veskar;

/// <summary>On a friend: he shows the viewer his face rather than his back, when he turns round and when he stands about.</summary>
public class Courtesy : Component
{
    /// <summary>Enough to make the way round the front the shorter one.</summary>
    private const float Hair = 0.02f;

    private Char? _character;

    public override void OnWake() => _character = GameObject.Get<Char>();

    public override void OnUpdate()
    {
        if (_character is not { } character)
            return;
        Vector3 facing = character.TransformForward,
            goal = Maths.Direction(character.lookDirection);
        bool turnsRound = IsSideways(facing) && IsSideways(goal) && facing.X * goal.X < 0;
        if (turnsRound && facing.Z + goal.Z > -Hair)
            FaceAwayFrom(character, goal);

        bool standsAbout = !character.IsActivePlayer() && character.charState == CharState.Idle;
        if (standsAbout && facing.Z > 0.3f)
            character.SetLookDirection(-Vector3.UnitZ, false);
    }

    /// <summary>His picture from the side stays the same, but from here on he turns towards the viewer.</summary>
    private static void FaceAwayFrom(Char character, Vector3 goal) =>
        character.TransformRotation = Maths.Look(new Vector3(-goal.X, 0, -goal.Z - 2 * Hair));

    private static bool IsSideways(Vector3 direction) => MathF.Abs(direction.X) > MathF.Abs(direction.Z);
}
