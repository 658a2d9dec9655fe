/*
 * Fits a canvas to the playable screen area by moving the anchors of one RectTransform and
 * enlarging the CanvasScaler's reference resolution. OnWake records the original resolution, which
 * later corrections start from. While enabled, Correct runs once at the end of the frame and again
 * whenever the playable area changes.
 */
using System.Collections;

namespace TLW;

/// <summary>Placed on a root canvas: keeps its content inside the playable area when the game is letterboxed.</summary>
public class AutoCorrectUIDimensions : Component
{
    /// <summary>What is anchored; the boundary of the canvas's menu if not set.</summary>
    public RectTransform? transformToControl;

    /// <summary>The anchors, as fractions of the playable area.</summary>
    public Vector2 minAnchorPoint = new(0.5f);
    public Vector2 maxAnchorPoint = new(0.5f);
    public bool updatePosition = true;
    public bool updateScale = true;

    private CanvasScaler? _canvasScaler;
    /// <summary>
    /// Each correction divides this value, not the current reference, so repeated corrections do
    /// not add up.
    /// </summary>
    private Vector2 _originalReferenceResolution;

    public override void OnWake()
    {
        _canvasScaler = GameObject.Get<CanvasScaler>();
        if (_canvasScaler is not null)
            _originalReferenceResolution = _canvasScaler.Reference;
        else if (updateScale)
            TLWDebug.LogWarning(
                "AutoCorrectUIDimensions must be placed on the root Canvas object, which carries the CanvasScaler.",
                this
            );
    }

    public override void OnEnable()
    {
        EventManager.OnUpdatePlayableScreenArea += Correct;
        StartRoutine(CorrectAtFrameEnd());
    }

    public override void OnDisable() => EventManager.OnUpdatePlayableScreenArea -= Correct;

    private IEnumerator CorrectAtFrameEnd()
    {
        yield return Wait.FrameEnd;
        Correct();
    }

    private void Correct()
    {
        // Without a camera, or with an empty area, nothing changes; this also keeps the division
        // below from dividing by zero.
        if (KickStarter.mainCamera?.GetPlayableScreenArea(true) is not { Width: > 0, Height: > 0 } area)
            return;
        if (!transformToControl.Alive())
            transformToControl = KickStarter.Optional.playerMenus?.GetMenuWithCanvas(GameObject.Get<Canvas>())?.rectTransform;

        if (updatePosition)
            Anchor(area);
        // An area 0.8 wide and 1 high turns a reference of 1920 x 1080 into 2400 x 1080.
        if (updateScale && _canvasScaler.Alive())
            _canvasScaler.Reference = _originalReferenceResolution / area.Size;
    }

    private void Anchor(Rect area)
    {
        if (transformToControl is null)
        {
            TLWDebug.LogWarning(
                "Cannot find the RectTransform to reposition - either assign transformToControl, or link the Canvas to a Menu with a boundary.",
                this
            );
            return;
        }
        // With an area that starts at x 0.1 and is 0.8 wide, an anchor x of 0 lands at 0.1 and 1
        // at 0.9.
        transformToControl.AnchorMin = area.PointAt(minAnchorPoint);
        transformToControl.AnchorMax = area.PointAt(maxAnchorPoint);
    }
}
