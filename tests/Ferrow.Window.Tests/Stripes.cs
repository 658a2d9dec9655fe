namespace Ferrow.Window.Tests;

/// <summary>
/// Thin white lines on black, a quarter of the area. They are shown large in the first frame and one unit wide from then on, where
/// only mipmaps make an even grey of them.
/// </summary>
public sealed class Stripes : Component
{
    private const int Size = 1024;

    public override void OnWake()
    {
        var texture = new Texture(Size, Size);
        for (int i = 0; i < texture.Pixels.Length; i++)
            texture.Pixels[i] = i % 4 == 0 ? uint.MaxValue : 0xFF000000;
        texture.Apply();
        var renderer = GameObject.Add<SpriteRenderer>();
        renderer.Sprite = new Sprite(texture, new Rect(0, 0, Size, Size));
        StartRoutine(Shrink(renderer));
    }

    private static System.Collections.IEnumerator Shrink(SpriteRenderer renderer)
    {
        yield return Wait.FrameEnd;
        renderer.Size = Vector2.One;
    }
}
