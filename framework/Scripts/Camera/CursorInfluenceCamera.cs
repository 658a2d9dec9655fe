namespace TLW;

/// <summary>A game camera whose view drifts a little towards the cursor.</summary>
public class CursorInfluenceCamera : _Camera
{
    public enum CutsceneBehaviour
    {
        Freeze,
        Allow,
        Reset,
    }

    /// <summary>A cursor further than this from the centre is in a corner of the screen, where the limits don't apply.</summary>
    private const float LimitedReach = 1.4f;

    public bool followCursor;
    public Vector2 cursorInfluence = new(0.3f, 0.1f);

    // The part of the screen, from -1 to 1, in which the cursor's movements count
    public bool constrainCursorInfluenceX;
    public Vector2 limitCursorInfluenceX;
    public bool constrainCursorInfluenceY;
    public Vector2 limitCursorInfluenceY;

    public float followCursorSpeed = 3;
    public bool cursorInfluenceDuringCutscenes; // becomes cutsceneBehaviour Allow when the view first drifts
    public CutsceneBehaviour cutsceneBehaviour;

    private Vector2 _cursorOffset;
    private long _driftedInFrame = -1;

    public override Vector2 CreateRotationOffset()
    {
        if (!followCursor)
            return Vector2.Zero;

        // A cut evaluates a camera twice in one frame, which must not double the drift.
        if (_driftedInFrame == Time.Frame)
            return _cursorOffset;
        _driftedInFrame = Time.Frame;

        if (FindGoal() is { } goal)
            _cursorOffset = Vector2.Lerp(_cursorOffset, goal, Math.Clamp(Time.Delta * followCursorSpeed, 0, 1));
        return _cursorOffset;
    }

    /// <summary>The offset that the view drifts towards; null if it stays as it is.</summary>
    private Vector2? FindGoal()
    {
        if (cursorInfluenceDuringCutscenes)
        {
            cursorInfluenceDuringCutscenes = false;
            cutsceneBehaviour = CutsceneBehaviour.Allow;
        }

        bool isInCutscene = KickStarter.stateHandler.IsInCutscene();
        if (KickStarter.stateHandler.IsInGameplay() || isInCutscene && cutsceneBehaviour == CutsceneBehaviour.Allow)
        {
            return FindCursor() * cursorInfluence;
        }
        return isInCutscene && cutsceneBehaviour == CutsceneBehaviour.Reset ? Vector2.Zero : null;
    }

    private Vector2 FindCursor()
    {
        Vector2 centre = new(TLWScreen.width / 2, TLWScreen.height / 2);
        Vector2 cursor = KickStarter.playerInput.mousePosition / centre - Vector2.One;
        if (cursor.LengthSquared() < LimitedReach * LimitedReach)
        {
            if (constrainCursorInfluenceX)
                cursor.X = ConstrainAxis(cursor.X, limitCursorInfluenceX);
            if (constrainCursorInfluenceY)
                cursor.Y = ConstrainAxis(cursor.Y, limitCursorInfluenceY);
        }
        return cursor;
    }
}
