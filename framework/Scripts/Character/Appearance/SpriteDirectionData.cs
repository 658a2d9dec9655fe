/*
 * Turns a facing angle into the suffix of the nearest drawn direction. The preset or, with Custom,
 * the eight flags decide which directions exist; ListDirections makes them into sectors of the
 * circle, which are cached on first use. GetDirectionalSuffix searches those sectors, and SaveData
 * and LoadData carry the set as eight digits. A field that is changed directly has no effect on a
 * cached list until CalcDirections runs.
 */
namespace TLW;

/// <summary>The directions that a sprite character is drawn in, and which of them shows a given facing.</summary>
public class SpriteDirectionData
{
    public Directions directions = Directions.Four;

    // With Custom
    public bool down = true;
    public bool left = true;
    public bool right = true;
    public bool up = true;
    public bool downLeft;
    public bool upLeft;
    public bool upRight;
    public bool downRight;

    // Saved games hold one digit for each, in this order.
    private static readonly string[] _savedOrder = ["D", "L", "R", "U", "DL", "UL", "UR", "DR"];

    private SpriteDirection[]? _spriteDirections;

    public SpriteDirectionData() { }

    /// <summary>
    /// Diagonals count only together with directions; directions alone leave the default of Four.
    /// </summary>
    public SpriteDirectionData(bool doDirections, bool doDiagonals)
    {
        if (!doDirections)
            directions = Directions.None;
        else if (doDiagonals)
            directions = Directions.Eight;
    }

    /// <summary>
    /// The cached list is not taken over, so the copy builds its own on first use.
    /// </summary>
    public SpriteDirectionData(SpriteDirectionData other)
    {
        directions = other.directions;
        down = other.down;
        left = other.left;
        right = other.right;
        up = other.up;
        downLeft = other.downLeft;
        upLeft = other.upLeft;
        upRight = other.upRight;
        downRight = other.downRight;
    }

    /// <summary>In order of angle: from facing the viewer, round by the left of the screen.</summary>
    public SpriteDirection[] SpriteDirections => _spriteDirections ??= ListDirections();

    /// <summary>Rebuilds <see cref="SpriteDirections"/>. Call it after changing the fields directly.</summary>
    public void CalcDirections() => _spriteDirections = ListDirections();

    public bool HasDirections() => SpriteDirections.Length > 0;

    /// <summary>The direction that comes nearest to a facing in degrees; empty without directions.</summary>
    public string GetDirectionalSuffix(float angle)
    {
        // Brings any angle into the range from 0 up to 360: -90 becomes 270, and 450 becomes 90.
        angle = (angle % 360 + 360) % 360;
        SpriteDirection[] all = SpriteDirections;
        for (int i = 0; i < all.Length; i++)
        {
            // A sector starts where the previous one ends, and the first starts at the end of the
            // last. With four directions, D runs from 315 to 45.
            float from = all[i > 0 ? i - 1 : all.Length - 1].maxAngle,
                to = all[i].maxAngle;
            // A sector across 0 has a start above its end, so either condition is enough: 350 lies
            // in D because it is above 315. An upper limit belongs to its sector, so 45 is still
            // D. A single direction has equal limits and takes every angle.
            bool isWithin = from < to ? angle > from && angle <= to : angle > from || angle <= to;
            if (isWithin)
                return all[i].suffix;
        }
        return "";
    }

    public void SetDirections(
        bool _down,
        bool _left,
        bool _right,
        bool _up,
        bool _downLeft,
        bool _upLeft,
        bool _upRight,
        bool _downRight
    )
    {
        down = _down;
        left = _left;
        right = _right;
        up = _up;
        downLeft = _downLeft;
        upLeft = _upLeft;
        upRight = _upRight;
        downRight = _downRight;
        // Custom must be set before the list is rebuilt, or the flags would be ignored. The digits
        // of the new list then show whether the set equals a preset, such as 11110000 for Four.
        // The cached list stays valid, since that preset yields the same directions.
        directions = Directions.Custom;
        CalcDirections();
        directions = SaveData() switch
        {
            "00000000" => Directions.None,
            "11110000" => Directions.Four,
            "11111111" => Directions.Eight,
            _ => Directions.Custom,
        };
    }

    /// <summary>
    /// Reads the resulting directions and not the flags, so a preset is saved correctly whatever
    /// the flags hold.
    /// </summary>
    public string SaveData() =>
        string.Concat(_savedOrder.Select(suffix => Array.Exists(SpriteDirections, it => it.suffix == suffix) ? '1' : '0'));

    /// <summary>
    /// Null or text of another length leaves the current directions as they are. Any character but
    /// 1 means off.
    /// </summary>
    public void LoadData(string? data)
    {
        if (data is not { Length: 8 })
            return;
        bool[] on = [.. data.Select(static it => it == '1')];
        SetDirections(on[0], on[1], on[2], on[3], on[4], on[5], on[6], on[7]);
    }

    /// <summary>The same direction on the other side of the screen.</summary>
    internal static string Mirror(string suffix) =>
        suffix switch
        {
            "L" => "R",
            "R" => "L",
            "DL" => "DR",
            "DR" => "DL",
            "UL" => "UR",
            "UR" => "UL",
            _ => suffix,
        };

    /// <summary>
    /// The circle must stay in order of angle, because each sector's limit is computed from the
    /// next drawn neighbour.
    /// </summary>
    private SpriteDirection[] ListDirections()
    {
        bool isCustom = directions == Directions.Custom,
            hasStraight = directions != Directions.None,
            hasDiagonal = directions == Directions.Eight;
        (string suffix, float angle, bool isDrawn)[] circle =
        [
            ("D", 0, isCustom ? down : hasStraight),
            ("DL", 45, isCustom ? downLeft : hasDiagonal),
            ("L", 90, isCustom ? left : hasStraight),
            ("UL", 135, isCustom ? upLeft : hasDiagonal),
            ("U", 180, isCustom ? up : hasStraight),
            ("UR", 225, isCustom ? upRight : hasDiagonal),
            ("R", 270, isCustom ? right : hasStraight),
            ("DR", 315, isCustom ? downRight : hasDiagonal),
        ];
        circle = Array.FindAll(circle, static it => it.isDrawn);

        var sectors = new SpriteDirection[circle.Length];
        for (int i = 0; i < circle.Length; i++)
        {
            // The limit lies halfway to the next direction, and the last one wraps to the first.
            // With four directions R gets (270 + 360) / 2 = 315. With only L and R, R gets (270 +
            // 450) / 2 = 360, which the remainder turns into 0.
            float nextAngle = i + 1 < circle.Length ? circle[i + 1].angle : circle[0].angle + 360;
            sectors[i] = new SpriteDirection(circle[i].suffix, circle[i].angle, (circle[i].angle + nextAngle) / 2 % 360);
        }
        return sectors;
    }
}
