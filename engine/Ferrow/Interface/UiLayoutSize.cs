using System.Numerics;

namespace Ferrow;

/// <summary>What size its object wants; 0 leaves a direction to the object itself. Layouts follow it.</summary>
public class UiLayoutSize : Component
{
    /// <summary>It never gets smaller than this, however little room there is.</summary>
    public Vector2 Min
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }
    public Vector2 Preferred
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    /// <summary>Makes the object as large as its text, picture or layout, in the directions in which it does not stretch.</summary>
    public bool FitsContent
    {
        get;
        set => RectTransform.ChangeLayout(this, ref field, value);
    }

    internal override bool NeedsRectangle => true;

    internal override void EnginePresenceChanged() => ((RectTransform)Transform).MarkLayout();
}
