namespace TLW;

/// <summary>
/// Chooses a 2D character's sprite direction. It follows the facing as seen from the camera, unless it is locked. A side without
/// its own sprites mirrors the other one.
/// </summary>
internal sealed class SpriteFacing(Char character)
{
    private bool _isMirrored;

    /// <inheritdoc cref="Char.GetSpriteAngle"/>
    public float Angle { get; private set; }

    /// <inheritdoc cref="Char.spriteDirection"/>
    public string DrawnSuffix { get; set; } = "D";

    /// <summary>The direction that the character really faces.</summary>
    public string FacedSuffix => _isMirrored ? SpriteDirectionData.Mirror(DrawnSuffix) : DrawnSuffix;

    public bool FlipsFrames => _isMirrored && FollowsFacing;

    private bool FollowsFacing => character.charState != CharState.Custom || character.flipCustomAnims;

    public void Update()
    {
        if (character.spriteChild.Alive())
            Update(SceneSettings.IsTopDown(), SceneSettings.IsFerrow2D());
    }

    public void Update(bool isTopDown, bool isFerrow2D)
    {
        bool isFlat = isTopDown || isFerrow2D;
        Vector3 forward = isFlat ? Vector3.UnitZ : Maths.Direction(MainCamera.ForwardVector());
        Vector3 right = isFlat ? Vector3.UnitX : MainCamera.RightVector();

        Vector3 facing = character.TransformForward;
        float angle = MathF.Atan2(Vector3.Dot(right, facing), Vector3.Dot(forward, facing)) * 180 / MathF.PI + 180;
        if (Maths.Same(angle, 360))
            angle = 0;

        if (FollowsFacing && !character.lockDirection)
            Face(character.spriteDirectionData.GetDirectionalSuffix(angle));
        Angle = Char.FlattenSpriteAngle(angle, character.angleSnapping);
    }

    /// <summary>Shows a direction, by mirroring the other side's sprites if necessary.</summary>
    public void Face(string suffix)
    {
        DrawnSuffix = GetDrawnSuffix(suffix);
        _isMirrored = DrawnSuffix != suffix;
    }

    /// <summary>The direction itself, or the one that is mirrored to show it.</summary>
    public string GetDrawnSuffix(string suffix)
    {
        bool lacksSprites = character.frameFlipping switch
        {
            TLW_2DFrameFlipping.LeftMirrorsRight => suffix.Contains('L'),
            TLW_2DFrameFlipping.RightMirrorsLeft => suffix.Contains('R'),
            _ => false,
        };
        return lacksSprites && character.spriteDirectionData.HasDirections() ? SpriteDirectionData.Mirror(suffix) : suffix;
    }

    public static string SuffixOf(CharDirection direction) =>
        direction switch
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

    /// <summary>The value of an animator's direction parameter. It is not the order of <see cref="CharDirection"/>.</summary>
    public static int NumberOf(string suffix) =>
        suffix switch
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
}
