namespace TLW;

/// <summary>A 2D character's sprite child: turned to the viewer and scaled by the scene's sorting map.</summary>
public partial class Char
{
    public Transform? spriteChild;
    public RotateSprite3D rotateSprite3D;
    public bool lockScale;
    public float spriteScale = 1;

    private SpriteRenderer? _spriteRenderer;
    private Vector3 _originalScale;

    public FollowSortingMap? followSortingMap { get; private set; }

    /// <summary>The speed factor at the current position: a character that looks smaller covers less ground.</summary>
    public float sortingMapScale { get; private set; } = 1;

    public void SetSorting(int order)
    {
        if (followSortingMap.Alive())
            followSortingMap.LockSortingOrder(order);
        else if (GameObject.Get<SortingGroup>(Scope.Children) is { } group)
            group.Order = order;
        else if (GameObject.Get<Renderer>(Scope.Children) is { } renderer)
            renderer.Order = order;
    }

    public void SetSorting(string layer)
    {
        if (followSortingMap.Alive())
            followSortingMap.LockSortingLayer(layer);
        else if (GameObject.Get<SortingGroup>(Scope.Children) is { } group)
            group.SortingLayer = layer;
        else if (GameObject.Get<Renderer>(Scope.Children) is { } renderer)
            renderer.SortingLayer = layer;
    }

    public void ReleaseSorting()
    {
        if (followSortingMap.Alive())
            followSortingMap.lockSorting = false;
    }

    /// <summary>Assigns a sorting map to all the character's sprites, including hidden ones; null means the scene's.</summary>
    public void SetSortingMap(SortingMap? map)
    {
        List<FollowSortingMap> followers = [];
        GameObject.GetAll(followers, Scope.AllChildren);
        foreach (FollowSortingMap follower in followers)
            follower.SetSortingMap(map);
    }

    /// <summary>Turns the sprite child to the viewer, and mirrors it where only the other side has been drawn.</summary>
    public void UpdateSpriteChild(bool isTopDown, bool isFerrow2D)
    {
        if (!spriteChild.Alive())
            return;
        if (frameFlipping != TLW_2DFrameFlipping.None)
        {
            Vector3 scale = spriteChild.LocalScale;
            if (scale.X < 0 != FlipsFrames)
                spriteChild.LocalScale = scale with { X = -scale.X };
        }

        float roll = spriteChild.LocalAngles.Z;
        if (isTopDown && animEngine is { isSpriteBased: false })
        {
            spriteChild.Rotation = TransformRotation;
            spriteChild.TurnAround(Transform.Position, Vector3.UnitX, 90);
        }
        else if (isTopDown)
            spriteChild.Angles = new Vector3(90, 0, roll);
        else if (isFerrow2D)
            spriteChild.Angles = new Vector3(0, 0, roll);
        else if (KickStarter.CameraMainTransform is { } camera)
            TurnToCamera(spriteChild, camera);
    }

    /// <summary>Applies the sorting map's scale and speed for the current position.</summary>
    public void UpdateScale()
    {
        if (!followSortingMap.Alive())
            return;
        if (!lockScale)
            spriteScale = followSortingMap.GetLocalScale();
        if (spriteScale > 0)
            Transform.LocalScale = _originalScale * spriteScale;
        sortingMapScale = lockScale ? spriteScale : followSortingMap.GetLocalSpeed();
    }

    private void FindSprite()
    {
        followSortingMap = spriteChild.OrNull()?.GameObject.Get<FollowSortingMap>()
            ?? GameObject.Get<FollowSortingMap>(Scope.Children);
        if (followSortingMap != null)
            Transform.LocalScale = Vector3.One; // the map alone decides the size
        _originalScale = Transform.LocalScale;

        if (!spriteChild.Alive())
            return;
        _spriteRenderer = spriteChild.GameObject.Get<SpriteRenderer>();
        bool isAside = spriteChild.LocalPosition is { X: not 0 } or { Y: not 0 };
        if (isAside && spriteChild != Transform)
        {
            TLWDebug.LogWarning($"The sprite child of '{Name}' is not positioned at (0,0,0) - is this correct?", this);
        }
    }

    private void InitSpriteChild()
    {
        bool isTopDown = SceneSettings.IsTopDown(),
            isFerrow2D = SceneSettings.IsFerrow2D();
        PrepareSpriteChild(isTopDown, isFerrow2D);
        UpdateSpriteChild(isTopDown, isFerrow2D);
    }

    private void TurnToCamera(Transform sprite, Transform camera)
    {
        switch (rotateSprite3D)
        {
            case RotateSprite3D.RelativePositionToCamera:
                sprite.Rotation = Maths.Look(Transform.Position - camera.Position);
                break;
            case RotateSprite3D.FullCameraRotation:
                sprite.Rotation = camera.Rotation;
                break;
            default:
                sprite.Angles = sprite.Angles with { Y = camera.Angles.Y };
                break;
        }
    }
}
