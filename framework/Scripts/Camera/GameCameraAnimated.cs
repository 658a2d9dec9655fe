namespace TLW;

/// <summary>
/// A game camera moved by an animation clip on its own object. The clip either plays when an action switches to the camera,
/// or is scrubbed so that its progress follows the target's progress along a path.
/// </summary>
public class GameCameraAnimated : CursorInfluenceCamera
{
    public AnimatedCameraType animatedCameraType;
    public Clip? clip;
    public bool loopClip;
    public bool playOnStart;

    /// <summary>Belongs at height 0: the height of its nodes adds to the progress.</summary>
    public Paths? pathToFollow;

    private ClipPlayer? _animation;
    private bool _hasReportedNoAnimation;
    private float _pathLength;

    /// <summary>The clip player on this object; null, with one warning, when there is none.</summary>
    public ClipPlayer? Animation
    {
        get
        {
            _animation = _animation.OrNull() ?? GameObject.Get<ClipPlayer>();
            if (_animation is null && !_hasReportedNoAnimation)
            {
                _hasReportedNoAnimation = true;
                TLWDebug.LogWarning($"Cannot play animation on {Name} - no Animation component is attached.", this);
            }
            return _animation;
        }
    }

    private bool IsSynchronised => animatedCameraType == AnimatedCameraType.SyncWithTargetMovement;

    public override void OnReady()
    {
        base.OnReady();
        if (IsSynchronised && pathToFollow.Alive())
        {
            _pathLength = pathToFollow.GetTotalLength();
            ResetTarget();
            MoveCameraInstant();
        }
        else if (playOnStart)
        {
            PlayClip();
        }
    }

    public override void _Update() => MoveCamera();

    public override void MoveCameraInstant() => MoveCamera();

    public void PlayClip()
    {
        if (!IsSynchronised && clip.Alive())
            TaleGame.PlayAnimClip(Animation, 0, clip, AnimationBlendMode.Blend, loopClip ? WrapMode.Loop : WrapMode.Once);
    }

    /// <summary>Goes to the clip's last frame at once. A looping clip has none, and plays.</summary>
    public void SkipClip()
    {
        if (loopClip)
            PlayClip();
        else if (!IsSynchronised)
            TaleGame.PlayAnimClipFrame(Animation, 0, clip, AnimationBlendMode.Blend, WrapMode.Once, 0, null, 1);
    }

    /// <summary>False for a scrubbed clip, which never ends and so must not be waited for.</summary>
    public bool IsPlaying() => !IsSynchronised && clip.Alive() && Animation?.Find(clip.Name) is { Enabled: true };

    /// <summary>The target's progress along the path, from 0 to 1: at the first point of it that is locally nearest.</summary>
    public float GetProgress()
    {
        if (!pathToFollow.Alive() || pathToFollow.nodes.Count < 2 || _pathLength <= 0 || !target.Alive())
            return 0;

        List<Vector3> nodes = pathToFollow.nodes;
        Vector3 position = target.Position;
        Vector3 best = GetNearestPointOnSegment(nodes[0], nodes[1], position);
        int segment = 0;
        for (; segment + 2 < nodes.Count; segment++)
        {
            Vector3 next = GetNearestPointOnSegment(nodes[segment + 1], nodes[segment + 2], position);
            if (!Maths.Same(next, best) && Vector3.DistanceSquared(position, next) >= Vector3.DistanceSquared(position, best))
                break;
            best = next;
        }
        return (pathToFollow.GetLengthToNode(segment) + Vector3.Distance(nodes[segment], best)) / _pathLength;
    }

    private void MoveCamera()
    {
        if (!IsSynchronised || !target.Alive() || !clip.Alive() || Animation is not { } animation)
            return;
        TaleGame.PlayAnimClipFrame(animation, 0, clip, AnimationBlendMode.Blend, WrapMode.Once, 0, null, GetProgress());
    }

    /// <summary>Nearest in the horizontal plane. A point between the ends has height 0.</summary>
    private static Vector3 GetNearestPointOnSegment(Vector3 from, Vector3 to, Vector3 position)
    {
        Vector3 way = (to - from) with { Y = 0 };
        if (Maths.Same(way, Vector3.Zero))
            return from;
        return (Vector3.Dot(way, position - from) / way.LengthSquared()) switch
        {
            < 0 => from,
            > 1 => to,
            float share => (from + way * share) with { Y = 0 },
        };
    }
}

public enum AnimatedCameraType
{
    PlayWhenActive,
    SyncWithTargetMovement,
}
