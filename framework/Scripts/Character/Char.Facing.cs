namespace TLW;

/// <summary>
/// A 2D character's sprite direction. It follows the facing as seen from the camera, unless it is locked. A side without its own
/// sprites mirrors the other one.
/// </summary>
public partial class Char
{
    public bool doDirections = true;
    public bool doDiagonals;
    public SpriteDirectionData? _spriteDirectionData; // for sets that the two above don't cover
    public AngleSnapping angleSnapping;
    public TLW_2DFrameFlipping frameFlipping;
    public bool flipCustomAnims; // also animations that actions play

    private float _spriteAngle;
    private bool _isMirrored;

    public SpriteDirectionData spriteDirectionData
    {
        get => _spriteDirectionData ??= new SpriteDirectionData(doDirections, doDiagonals);
        set => _spriteDirectionData = value;
    }

    /// <summary>Keeps the sprite direction regardless of the facing.</summary>
    public bool lockDirection { get; set; }

    /// <summary>The current suffix of animation names; while mirrored, that of the other side.</summary>
    public string spriteDirection { get; set; } = "D";

    private bool FlipsFrames => _isMirrored && (charState != CharState.Custom || flipCustomAnims);

    /// <summary>The facing relative to the camera, in degrees: 0 towards it, 90 to the left of the screen, 180 away.</summary>
    public float GetSpriteAngle() => _spriteAngle;

    /// <summary>Locks the sprite direction until it is released.</summary>
    public void SetSpriteDirection(CharDirection direction)
    {
        lockDirection = true;
        spriteDirection = direction switch
        {
            CharDirection.Up => "U",
            CharDirection.Left => "L",
            CharDirection.Right => "R",
            CharDirection.UpLeft => "UL",
            CharDirection.DownLeft => "DL",
            CharDirection.UpRight => "UR",
            CharDirection.DownRight => "DR",
            _ => "D",
        };
        UpdateFrameFlipping(true);
    }

    /// <summary>The suffix of an animation's name: "_DL".</summary>
    /// <param name="ignoreFrameFlipping">Returns the real direction, not the mirrored one that is drawn.</param>
    public string GetSpriteDirection(bool ignoreFrameFlipping = false) => "_" + GetSpriteDirectionSuffix(ignoreFrameFlipping);

    public string GetSpriteDirectionSuffix(bool ignoreFrameFlipping = false) =>
        ignoreFrameFlipping && _isMirrored ? SpriteDirectionData.Mirror(spriteDirection) : spriteDirection;

    /// <summary>The direction as an index, for parameter-driven animators.</summary>
    public int GetSpriteDirectionInt(bool ignoreFrameFlipping = false) =>
        GetSpriteDirectionSuffix(ignoreFrameFlipping) switch
        {
            "L" => 1,
            "R" => 2,
            "U" => 3,
            "DL" => 4,
            "DR" => 5,
            "UL" => 6,
            "UR" => 7,
            _ => 0,
        };

    public string GetSpriteDirectionToSave() => GetSpriteDirectionSuffix(ignoreFrameFlipping: lockDirection);

    /// <summary>
    /// Mirrors the sprite for a side without its own frames. For a locked direction, that was done when it was set.
    /// </summary>
    public void UpdateFrameFlipping(bool ignoreLockDirectionOption)
    {
        if (lockDirection && !ignoreLockDirectionOption)
            return;
        string drawn = GetDrawnDirection(spriteDirection);
        _isMirrored = drawn != spriteDirection;
        spriteDirection = drawn;
    }

    /// <summary>The direction itself, or the one that is mirrored to show it.</summary>
    internal string GetDrawnDirection(string direction)
    {
        char missing = frameFlipping switch
        {
            TLW_2DFrameFlipping.LeftMirrorsRight => 'L',
            TLW_2DFrameFlipping.RightMirrorsLeft => 'R',
            _ => ' ',
        };
        return direction.Contains(missing) && spriteDirectionData.HasDirections()
            ? SpriteDirectionData.Mirror(direction)
            : direction;
    }

    public static float FlattenSpriteAngle(float angle, AngleSnapping snapping) =>
        snapping switch
        {
            AngleSnapping.NinetyDegrees => ToNearest(angle, 90),
            AngleSnapping.FortyFiveDegrees => ToNearest(angle, 45),
            _ => angle,
        };

    /// <summary>Computes the sprite angle relative to the camera.</summary>
    public void PrepareSpriteChild(bool isTopDown, bool isFerrow2D)
    {
        bool isFlat = isTopDown || isFerrow2D;
        Vector3 forward = isFlat ? Vector3.UnitZ : Maths.Direction(MainCamera.ForwardVector());
        Vector3 right = isFlat ? Vector3.UnitX : MainCamera.RightVector();

        Vector3 facing = TransformForward;
        float angle = MathF.Atan2(Vector3.Dot(right, facing), Vector3.Dot(forward, facing)) * 180 / MathF.PI + 180;
        if (Maths.Same(angle, 360))
            angle = 0;

        bool isFree = charState != CharState.Custom || flipCustomAnims;
        if (isFree && !lockDirection)
        {
            spriteDirection = spriteDirectionData.GetDirectionalSuffix(angle);
            UpdateFrameFlipping(false);
        }
        _spriteAngle = FlattenSpriteAngle(angle, angleSnapping);
    }

    /// <summary>Rounds to the nearest step; a tie rounds down.</summary>
    private static float ToNearest(float angle, float step) => MathF.Ceiling(angle / step - 0.5f) * step;
}
