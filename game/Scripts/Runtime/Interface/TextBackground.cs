using System.Numerics;

namespace Veskar;

/// <summary>Sizes its rectangle to a text as it is drawn. Balanced lines are narrower than their box, so a layout would be too wide.</summary>
public sealed class TextBackground : Component
{
    public UiText text = null!;

    /// <summary>On each side.</summary>
    public Vector2 padding;

    public override void OnLate() => ((RectTransform)Transform).Size = text.Rendered + 2 * padding;
}
