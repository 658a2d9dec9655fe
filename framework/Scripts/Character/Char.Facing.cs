namespace TLW;

/// <summary>
/// The direction in which a flat character is drawn. It follows where he faces, as seen by the camera, unless it is locked. A side
/// that has not been drawn is shown by the other one, mirrored.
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

    /// <summary>His direction stays, wherever he faces.</summary>
    public bool lockDirection { get; set; }

    /// <summary>What the names of his animations end with now: that of the other side while he is mirrored.</summary>
    public string spriteDirection { get; set; } = "D";

    private bool FlipsFrames => _isMirrored && (charState != CharState.Custom || flipCustomAnims);

    /// <summary>Where he faces as the camera sees it, in degrees: 0 towards it, 90 to the left of the screen, 180 away.</summary>
    public float GetSpriteAngle() => _spriteAngle;

    /// <summary>Fixes his direction until it is released.</summary>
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

    /// <summary>The end of an animation's name: "_DL".</summary>
    /// <param name="ignoreFrameFlipping">Where he really faces, not what is drawn and mirrored.</param>
    public string GetSpriteDirection(bool ignoreFrameFlipping = false) => "_" + GetSpriteDirectionSuffix(ignoreFrameFlipping);

    public string GetSpriteDirectionSuffix(bool ignoreFrameFlipping = false) =>
        ignoreFrameFlipping && _isMirrored ? SpriteDirectionData.Mirror(spriteDirection) : spriteDirection;

    /// <summary>The direction as animators that work by parameters know it.</summary>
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

    /// <summary>Has a side that is not drawn shown by the other one. For a locked direction that was done when it was set.</summary>
    public void UpdateFrameFlipping(bool ignoreLockDirectionOption)
    {
        if (lockDirection && !ignoreLockDirectionOption)
            return;
        string drawn = GetDrawnDirection(spriteDirection);
        _isMirrored = drawn != spriteDirection;
        spriteDirection = drawn;
    }

    /// <summary>The direction itself, or the one whose mirrored picture stands for it.</summary>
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

    /// <summary>Works out how the camera sees him.</summary>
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

    /// <summary>Exactly between two steps the lower one counts.</summary>
    private static float ToNearest(float angle, float step) => MathF.Ceiling(angle / step - 0.5f) * step;
}
