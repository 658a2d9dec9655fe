using System.Numerics;

namespace Ferrow;

/// <summary>Sets its object's preferred size for layouts; 0 leaves an axis to the object itself.</summary>
public class UiLayoutSize : Component
{
    /// <summary>The minimum size, however little space there is.</summary>
    public Vector2 Min
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    /// <summary>The size that it takes when there is enough space.</summary>
    public Vector2 Preferred
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    /// <summary>Sizes the object to its text, image or layout, on the axes on which it does not stretch.</summary>
    public bool FitsContent
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    internal override bool NeedsRectangle => true;

    internal override void EnginePresenceChanged() => ((RectTransform)Transform).MarkLayout();
}
