/*
 * Makes its own white sprite on waking and tints it through a renderer; color and brightness are
 * read only then, so they have to be set before.
 */
namespace Ferrow.Window.Tests;

/// <summary>A square of one colour, one unit wide.</summary>
public sealed class Sign : Component
{
    public Color color;
    public float brightness = 1;

    public override void OnWake()
    {
        var white = new Texture(100, 100);
        white.Pixels.Fill(uint.MaxValue);
        white.Apply();
        var renderer = GameObject.Add<SpriteRenderer>();
        renderer.Sprite = new Sprite(white, new Rect(0, 0, 100, 100));
        renderer.Color = color;
        renderer.Brightness = brightness;
    }
}
