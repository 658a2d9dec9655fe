using System.Numerics;

namespace Ferrow;

/// <summary>
/// A character controller: an upright capsule that goes where it is told, sliding along walls and climbing steps. Nothing
/// pushes it, not even gravity.
/// </summary>
public class WalkerBody3D : CapsuleCollider3D
{
    // It keeps this far from surfaces, so that sliding along one does not count as running into it.
    private const float Clearance = 0.005f;
    private const int MaxSlides = 4;

    private static readonly float _minGroundNormalY = MathF.Cos(float.DegreesToRadians(46));

    /// <summary>The highest step that it climbs.</summary>
    public float StepHeight { get; set; } = 0.3f;

    /// <summary>Whether the last move ended on the ground.</summary>
    public bool IsGrounded { get; private set; }

    /// <summary>Moves at once by a world offset, as far as solid colliders allow.</summary>
    public void Move(Vector3 by)
    {
        if (!IsActiveAndEnabled || Pieces.IsEmpty || !by.IsFinite())
            return;
        Vector3 sideways = by with { Y = 0 };
        Vector3 moved = Slide(default, sideways);
        if (IsGrounded && by.Y <= 0 && Vector3.DistanceSquared(moved, sideways) > 1e-8f)
            moved = StepUp(sideways, moved);

        // Walking downhill must not count as falling.
        float reach = IsGrounded && by.Y <= 0 ? sideways.Length() + 2 * Clearance : 0;
        IsGrounded = false;
        if (by.Y <= 0 && Cast(moved, -Vector3.UnitY, -by.Y + reach + 2 * Clearance, out Hit3D ground) && CanStandOn(ground))
        {
            moved.Y -= ground.Distance - Clearance;
            IsGrounded = true;
        }
        else
        {
            moved = Slide(moved, new Vector3(0, by.Y, 0));
        }
        Transform.Position += moved;
    }

    internal override void EngineDisable() => IsGrounded = false;

    /// <summary>Tries the same move a step higher, and takes it when that gets further.</summary>
    private Vector3 StepUp(Vector3 sideways, Vector3 blocked)
    {
        Vector3 raised = Slide(default, new Vector3(0, StepHeight, 0));
        Vector3 moved = Slide(raised, sideways);
        if (
            Vector3.Dot(moved - blocked, sideways) <= 1e-8f
            || !Cast(moved, -Vector3.UnitY, raised.Y + 2 * Clearance, out Hit3D ground)
        )
            return blocked;
        bool isLowEnough = ground.Point.Y <= Pieces[0].Low.Y + StepHeight;
        return isLowEnough && CanStandOn(ground) ? moved with { Y = moved.Y - ground.Distance + Clearance } : blocked;
    }

    /// <summary>On the edge of a step the round end gives a slanted normal, so the surface just beyond the edge decides.</summary>
    private bool CanStandOn(Hit3D hit)
    {
        if (hit.Normal.Y >= _minGroundNormalY)
            return true;
        Vector3 above = hit.Point - (hit.Normal with { Y = 0 }) * 0.01f + new Vector3(0, 0.05f, 0);
        return hit.Normal.Y > 0
            && hit.Collider.Stops(Convex.Capsule(above, above, 0), -Vector3.UnitY, 0.1f, out Hit3D top)
            && top.Normal.Y >= _minGroundNormalY;
    }

    private Vector3 Slide(Vector3 moved, Vector3 left)
    {
        bool isSideways = left.Y == 0;
        for (int i = 0; i < MaxSlides && left.LengthSquared() > 1e-12f; i++)
        {
            float length = left.Length();
            Vector3 direction = left / length;
            if (!Cast(moved, direction, length + Clearance, out Hit3D hit))
                return moved + left;

            float free = Math.Clamp(hit.Distance - Clearance, 0, length);
            moved += direction * free;
            left = direction * (length - free);
            // A steep slope is a wall to someone who walks into it.
            Vector3 normal = isSideways && hit.Normal.Y < _minGroundNormalY ? hit.Normal with { Y = 0 } : hit.Normal;
            if (normal.LengthSquared() < 1e-8f)
                break;
            left -= normal * Vector3.Dot(left, normal) / normal.LengthSquared();
        }
        return moved;
    }

    private bool Cast(Vector3 moved, Vector3 direction, float length, out Hit3D hit) =>
        GameRun.Current.Physics3D.Sweep(this, Pieces[0].MovedBy(moved), direction, length, out hit);
}
