namespace TLW;

/// <summary>A 2D character's sprite child: its direction, mirroring, scale and sorting.</summary>
public partial class Char
{
    public Transform? spriteChild;
    public RotateSprite3D rotateSprite3D;
    public bool lockScale;
    public float spriteScale = 1;

    public bool doDirections = true;
    public bool doDiagonals;
    public SpriteDirectionData? _spriteDirectionData; // for sets that the two above don't cover
    public AngleSnapping angleSnapping;
    public TLW_2DFrameFlipping frameFlipping;
    public bool flipCustomAnims; // also animations that actions play

    public SpriteDirectionData spriteDirectionData
    {
        get => _spriteDirectionData ??= new SpriteDirectionData(doDirections, doDiagonals);
        set => _spriteDirectionData = value;
    }

    /// <summary>Keeps the sprite direction regardless of the facing.</summary>
    public bool lockDirection { get; set; }

    /// <summary>The current suffix of animation names; while mirrored, that of the other side.</summary>
    public string spriteDirection
    {
        get => SpriteFacing.DrawnSuffix;
        set => SpriteFacing.DrawnSuffix = value;
    }

    public FollowSortingMap? followSortingMap => SpriteView.SortingFollower;

    /// <summary>The speed factor at the current position: a character that looks smaller covers less ground.</summary>
    public float sortingMapScale => SpriteView.SpeedFactor;

    // Direction
    /// <summary>The facing relative to the camera, in degrees: 0 towards it, 90 to the left of the screen, 180 away.</summary>
    public float GetSpriteAngle() => SpriteFacing.Angle;

    /// <summary>Rounds an angle to the nearest step; a tie rounds down.</summary>
    public static float FlattenSpriteAngle(float angle, AngleSnapping snapping)
    {
        if (snapping == AngleSnapping.None)
            return angle;
        float step = snapping == AngleSnapping.NinetyDegrees ? 90 : 45;
        return MathF.Ceiling(angle / step - 0.5f) * step;
    }

    /// <summary>Locks the sprite direction until it is released.</summary>
    public void SetSpriteDirection(CharDirection direction)
    {
        lockDirection = true;
        SpriteFacing.Face(SpriteFacing.SuffixOf(direction));
    }

    /// <summary>The suffix of an animation's name: "_DL".</summary>
    /// <param name="ignoreFrameFlipping">Returns the real direction, not the mirrored one that is drawn.</param>
    public string GetSpriteDirection(bool ignoreFrameFlipping = false) => "_" + GetSpriteDirectionSuffix(ignoreFrameFlipping);

    public string GetSpriteDirectionSuffix(bool ignoreFrameFlipping = false) =>
        ignoreFrameFlipping ? SpriteFacing.FacedSuffix : SpriteFacing.DrawnSuffix;

    /// <summary>The direction as an index, for parameter-driven animators.</summary>
    public int GetSpriteDirectionInt(bool ignoreFrameFlipping = false) =>
        SpriteFacing.NumberOf(GetSpriteDirectionSuffix(ignoreFrameFlipping));

    public string GetSpriteDirectionToSave() => GetSpriteDirectionSuffix(ignoreFrameFlipping: lockDirection);

    /// <summary>Mirrors the sprite for a side without its own frames. For a locked direction, that was done when it was set.</summary>
    public void UpdateFrameFlipping(bool ignoreLockDirectionOption)
    {
        if (!lockDirection || ignoreLockDirectionOption)
            SpriteFacing.Face(spriteDirection);
    }

    // The sprite child's transform
    /// <summary>Shows the current facing now, without waiting for the next frame.</summary>
    public void InitSpriteChild()
    {
        GetAnimEngine();
        SpriteFacing.Update();
        UpdateSpriteChild(SceneSettings.IsTopDown(), SceneSettings.IsFerrow2D());
    }

    /// <summary>Computes the sprite angle relative to the camera, and the direction that shows it.</summary>
    public void PrepareSpriteChild(bool isTopDown, bool isFerrow2D) => SpriteFacing.Update(isTopDown, isFerrow2D);

    /// <summary>Turns the sprite child to the viewer, and mirrors it where only the other side has been drawn.</summary>
    public void UpdateSpriteChild(bool isTopDown, bool isFerrow2D) => SpriteView.UpdateOrientation(isTopDown, isFerrow2D);

    /// <summary>Applies the sorting map's scale and speed for the current position.</summary>
    public void UpdateScale() => SpriteView.UpdateScale();

    // Sorting
    public void SetSorting(int order) => SpriteView.SetSorting(order);

    public void SetSorting(string layer) => SpriteView.SetSorting(layer);

    public void ReleaseSorting() => followSortingMap.OrNull()?.lockSorting = false;

    /// <summary>Assigns a sorting map to all the character's sprites, including hidden ones; null means the scene's.</summary>
    public void SetSortingMap(SortingMap? map) => SpriteView.SetSortingMap(map);
}
