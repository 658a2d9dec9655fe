using System.Numerics;

namespace Ferrow;

/// <summary>
/// Scales its canvas with the window, so that a layout made for one resolution fits all. Where the aspect ratios differ,
/// <see cref="ScaleMatch.Expand"/> shows at least the reference size, and <see cref="ScaleMatch.Shrink"/> at most.
/// </summary>
public class CanvasScaler : Component
{
    /// <summary>The reference resolution that the canvas was designed for.</summary>
    public Vector2 Reference
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    } = new(1280, 720);

    /// <summary>How the scale follows a window of another aspect ratio.</summary>
    public ScaleMatch Match
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    /// <summary>For a blend: 0 follows the width, 1 the height.</summary>
    public float Weight
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    internal override bool NeedsRectangle => true;

    internal override void EnginePresenceChanged() => ((RectTransform)Transform).MarkLayout();

    internal float ScaleFor(Rect window)
    {
        float width = window.Width / Reference.X,
            height = window.Height / Reference.Y;
        float scale = Match switch
        {
            ScaleMatch.Expand => MathF.Min(width, height),
            ScaleMatch.Shrink => MathF.Max(width, height),
            // A geometric mean, so that half as wide and twice as high cancel out.
            _ => MathF.Pow(width, 1 - Weight) * MathF.Pow(height, Weight),
        };
        return float.IsFinite(scale) && scale > 0 ? scale : 1;
    }
}
