/*
 * Applies size, draw order and orientation to a 2D character. FindComponents must run first: it
 * finds the sorting follower and the renderer and records the scale that UpdateScale multiplies.
 * UpdateScale sizes the root transform, while UpdateOrientation mirrors and turns only the sprite
 * child. The sign of the child's X scale holds the mirroring, so the two do not disturb each
 * other.
 */
namespace TLW;

/// <summary>Places a 2D character's sprite child: mirrored, turned to the viewer, and scaled and sorted by the sorting map.</summary>
internal sealed class SpriteView(Char character)
{
    private Vector3 _originalScale;
    private Vector3? _givenScale; // by a lock or the sorting map
    private SortingMap? _scalingMap; // null for a lock

    public SpriteRenderer? Renderer
    {
        get => field.OrNull();
        private set;
    }

    public FollowSortingMap? SortingFollower { get; private set; }

    /// <inheritdoc cref="Char.sortingMapScale"/>
    public float SpeedFactor { get; private set; } = 1;

    /// <summary>
    /// A follower on the sprite child is preferred to one found by searching from the root. The
    /// root's scale is reset before it is recorded, so with a follower the original scale is always
    /// one.
    /// </summary>
    public void FindComponents()
    {
        Transform root = character.Transform;
        Transform? child = character.spriteChild.OrNull();
        SortingFollower = child?.GameObject.Get<FollowSortingMap>() ?? root.GameObject.Get<FollowSortingMap>(Scope.Children);
        if (SortingFollower != null)
            root.LocalScale = Vector3.One; // the map alone decides the size
        _originalScale = root.LocalScale;

        Renderer = child?.GameObject.Get<SpriteRenderer>();
        // Only X and Y are checked, so an offset in depth gives no warning. A sprite child that is
        // the root itself is exempt, as its position is the character's own.
        if (child != root && child?.LocalPosition is { X: not 0 } or { Y: not 0 })
            TLWDebug.LogWarning(
                $"The sprite child of '{character.Name}' is not positioned at (0,0,0) - is this correct?",
                character
            );
    }

    /// <summary>
    /// Only the first of these that exists is set: the follower, a sorting group, a renderer.
    /// </summary>
    public void SetSorting(int order)
    {
        if (SortingFollower.Alive())
            SortingFollower.LockSortingOrder(order);
        else if (character.GameObject.Get<SortingGroup>(Scope.Children) is { } group)
            group.Order = order;
        else if (character.GameObject.Get<Renderer>(Scope.Children) is { } renderer)
            renderer.Order = order;
    }

    public void SetSorting(string layer)
    {
        if (SortingFollower.Alive())
            SortingFollower.LockSortingLayer(layer);
        else if (character.GameObject.Get<SortingGroup>(Scope.Children) is { } group)
            group.SortingLayer = layer;
        else if (character.GameObject.Get<Renderer>(Scope.Children) is { } renderer)
            renderer.SortingLayer = layer;
    }

    public void SetSortingMap(SortingMap? map)
    {
        List<FollowSortingMap> followers = [];
        character.GameObject.GetAll(followers, Scope.AllChildren);
        foreach (FollowSortingMap follower in followers)
            follower.SetSortingMap(map);
    }

    /// <summary>
    /// Does nothing without a follower. Under a lock, spriteScale keeps the value it was given,
    /// otherwise the map supplies it. A value of 0 or less means that there is no scale to apply.
    /// </summary>
    public void UpdateScale()
    {
        if (!SortingFollower.Alive())
            return;
        if (!character.lockScale)
            character.spriteScale = SortingFollower.GetLocalScale();
        if (character.spriteScale > 0)
        {
            character.Transform.LocalScale = _originalScale * character.spriteScale;
            // Read back from the transform, so that ReturnGivenScale can later tell whether
            // something else has changed the scale.
            _givenScale = character.Transform.LocalScale;
            // While the map that last scaled the character is alive, its last size is kept even
            // where it gives no scale. After a lock this is null, so the size is returned.
            _scalingMap = character.lockScale ? null : SortingFollower.GetSortingMap();
        }
        else if (!character.lockScale && !_scalingMap.Alive())
            ReturnGivenScale();
        // A lock sets the speed along with the size: a character locked at 0.5 also gets a speed
        // factor of 0.5.
        SpeedFactor = character.lockScale ? character.spriteScale : SortingFollower.GetLocalSpeed();
    }

    public void UpdateOrientation(bool isTopDown, bool isFerrow2D)
    {
        if (character.spriteChild.OrNull() is not { } child)
            return;
        // Without frame flipping the sign of the X scale is left alone, so a child that was
        // mirrored by hand stays so.
        if (character.frameFlipping != TLW_2DFrameFlipping.None)
            SetMirrored(child, character.SpriteFacing.FlipsFrames);

        float roll = child.LocalAngles.Z;
        if (isTopDown && character.animEngine is { isSpriteBased: false })
        {
            // The rotation is set afresh before the turn; otherwise each call would add another 90
            // degrees.
            child.Rotation = character.TransformRotation;
            child.TurnAround(character.Transform.Position, Vector3.UnitX, 90);
        }
        else if (isTopDown)
            child.Angles = new Vector3(90, 0, roll);
        else if (isFerrow2D)
            child.Angles = new Vector3(0, 0, child.Angles.Z); // not the local roll, which adds up if the character itself is rolled
        else if (KickStarter.CameraMainTransform is { } camera)
            TurnToCamera(child, camera);
    }

    /// <summary>Where the map does not scale, nothing else would undo a lock that has ended or the map of the scene before.</summary>
    private void ReturnGivenScale()
    {
        // A scale that was changed elsewhere in the meantime is kept. Clearing the given scale
        // afterwards makes the return happen only once.
        if (character.Transform.LocalScale == _givenScale)
            character.Transform.LocalScale = _originalScale;
        _givenScale = null;
    }

    private static void SetMirrored(Transform child, bool isMirrored)
    {
        Vector3 scale = child.LocalScale;
        bool wasMirrored = scale.X < 0;
        // Negates X only when the state differs, which keeps the width: 1.5 becomes -1.5 and later
        // 1.5 again.
        if (wasMirrored != isMirrored)
            child.LocalScale = scale with { X = -scale.X };
    }

    private void TurnToCamera(Transform child, Transform camera)
    {
        switch (character.rotateSprite3D)
        {
            case RotateSprite3D.RelativePositionToCamera:
                child.Rotation = Maths.Look(character.Transform.Position - camera.Position);
                break;
            case RotateSprite3D.FullCameraRotation:
                child.Rotation = camera.Rotation;
                break;
            default:
                // Takes over only the camera's heading; the child's own X and Z angles stay.
                child.Angles = child.Angles with { Y = camera.Angles.Y };
                break;
        }
    }
}
