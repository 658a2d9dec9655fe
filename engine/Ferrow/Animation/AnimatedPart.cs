/*
 * Lets an animation read and write single numbers on an object without knowing its components.
 * Find locates the object and looks its components up once, so one that is added later goes
 * unnoticed. Get and Set then pick the holder of a property, in the same order of preference, so
 * that a value is read from where it is written. Properties are independent of each other except
 * for a rotation, whose components take effect together.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>An animation target: an object's animatable values and sprite, whichever components hold them.</summary>
internal sealed class AnimatedPart
{
    private readonly Transform _transform;
    private readonly RectTransform? _rect;
    private readonly SpriteRenderer? _renderer;
    private readonly SkeletonAnimation? _skeleton;
    private readonly UiGraphic? _graphic;
    private readonly CanvasGroup? _group;
    private readonly MeshRenderer? _mesh;
    private Quaternion _rotation = Quaternion.Identity; // collects the components until the last one arrives

    private AnimatedPart(Transform transform)
    {
        _transform = transform;
        _rect = transform as RectTransform;
        _renderer = transform.GameObject.Get<SpriteRenderer>();
        _skeleton = transform.GameObject.Get<SkeletonAnimation>();
        _graphic = transform.GameObject.Get<UiGraphic>();
        _group = transform.GameObject.Get<CanvasGroup>();
        _mesh = transform.GameObject.Get<MeshRenderer>();
    }

    /// <summary>
    /// The part keeps its references after the object is destroyed, so this tells whether there is
    /// still a target.
    /// </summary>
    public bool IsGone => _transform.IsDestroyed;

    public Transform Transform => _transform;

    public Sprite? Sprite
    {
        // A renderer takes precedence even while its sprite is null. A graphic other than an image
        // reads as null and ignores writes.
        get => _renderer is not null ? _renderer.Sprite : (_graphic as UiImage)?.Sprite;
        set
        {
            if (_renderer is not null)
                _renderer.Sprite = value;
            else if (_graphic is UiImage image)
                image.Sprite = value;
        }
    }

    private float Opacity
    {
        // The first component present decides: with a group at 0.5 and a renderer at 1, this reads
        // 0.5. Without any it reads 1, and a write is dropped. The setter must keep the same
        // order.
        get => _group?.Alpha ?? _renderer?.Color.A ?? _skeleton?.Opacity ?? _graphic?.Color.A ?? 1;
        set
        {
            if (_group is not null)
                _group.Alpha = value;
            else if (_renderer is not null)
                _renderer.Color = _renderer.Color with { A = value };
            else if (_skeleton is not null)
                _skeleton.Opacity = value;
            else if (_graphic is not null)
                _graphic.Color = _graphic.Color with { A = value };
        }
    }

    /// <summary>The object at this path below the animated root, or null.</summary>
    public static AnimatedPart? Find(Transform root, string path)
    {
        Transform? transform = path == "" ? root : root.Find(path);
        return transform is null ? null : new AnimatedPart(transform);
    }

    /// <summary>
    /// The ranges are open at the top, so the higher one is tested first: a shape would also pass
    /// as at least RotationX. FirstShape + 2 reads shape 2. An angle comes back between -180 and
    /// 180, and a shape without a mesh reads 0.
    /// </summary>
    public float Get(ClipProperty property) =>
        property switch
        {
            ClipProperty.X => _rect?.Offset.X ?? _transform.LocalPosition.X,
            ClipProperty.Y => _rect?.Offset.Y ?? _transform.LocalPosition.Y,
            ClipProperty.Z => _transform.LocalPosition.Z,
            // An angle of -10 degrees reads as 350, and interpolating from there to 0 would spin the object.
            ClipProperty.Angle => MathF.IEEERemainder(_transform.LocalAngles.Z, 360),
            ClipProperty.ScaleX => _transform.LocalScale.X,
            ClipProperty.ScaleY => _transform.LocalScale.Y,
            ClipProperty.ScaleZ => _transform.LocalScale.Z,
            >= ClipProperty.FirstShape => _mesh?.GetShape(property - ClipProperty.FirstShape) ?? 0,
            >= ClipProperty.RotationX => _transform.LocalRotation[property - ClipProperty.RotationX],
            _ => Opacity,
        };

    public void Set(ClipProperty property, float value)
    {
        Vector3 place = _transform.LocalPosition,
            scale = _transform.LocalScale;
        switch (property)
        {
            // The guarded cases must stand before the plain ones. They send X and Y to the offset
            // of a RectTransform; for other transforms the same properties reach LocalPosition
            // below.
            case ClipProperty.X when _rect is not null:
                _rect.Offset = _rect.Offset with { X = value };
                break;
            case ClipProperty.Y when _rect is not null:
                _rect.Offset = _rect.Offset with { Y = value };
                break;
            case ClipProperty.X:
                _transform.LocalPosition = place with { X = value };
                break;
            case ClipProperty.Y:
                _transform.LocalPosition = place with { Y = value };
                break;
            case ClipProperty.Z:
                _transform.LocalPosition = place with { Z = value };
                break;
            case ClipProperty.Angle:
                _transform.LocalAngles = _transform.LocalAngles with { Z = value };
                break;
            case ClipProperty.ScaleX:
                _transform.LocalScale = scale with { X = value };
                break;
            case ClipProperty.ScaleY:
                _transform.LocalScale = scale with { Y = value };
                break;
            case ClipProperty.ScaleZ:
                _transform.LocalScale = scale with { Z = value };
                break;
            // As in Get, this must precede the rotation range, which would otherwise take the
            // shapes too.
            case >= ClipProperty.FirstShape:
                _mesh?.SetShape(property - ClipProperty.FirstShape, value);
                break;
            case >= ClipProperty.RotationX:
                // Each call brings one component, and the transform keeps its old rotation until W
                // arrives. X, Y and Z therefore have to be set before W, or they wait for the next
                // W.
                _rotation[property - ClipProperty.RotationX] = value;
                // Separately written components need not form a unit quaternion: (0, 0, 0.6, 0.6)
                // is normalised to about (0, 0, 0.707, 0.707), a quarter turn. All zeros have no
                // direction, and normalising them would yield NaN, so the old rotation stays.
                if (property == ClipProperty.RotationW && _rotation.LengthSquared() > 0)
                    _transform.LocalRotation = Quaternion.Normalize(_rotation);
                break;
            default:
                // Any property that no case above names lands here, as it does in Get.
                Opacity = value;
                break;
        }
    }
}
