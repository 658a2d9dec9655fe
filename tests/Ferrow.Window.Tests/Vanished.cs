namespace Ferrow.Window.Tests;

/// <summary>A sprite that covers the window, and whose file is deleted before it is first drawn: it must hide nothing.</summary>
public sealed class Vanished : Component
{
    public override void OnWake()
    {
        string path = Path.GetTempFileName();
        File.WriteAllBytes(path, new Texture(16, 16).ToJpeg());
        var texture = new Texture(new ImageFile(path));
        File.Delete(path);

        var renderer = GameObject.Add<SpriteRenderer>();
        renderer.Sprite = new Sprite(texture, new Rect(0, 0, 16, 16));
        renderer.Size = new Vector2(30);
        renderer.Order = 1;
    }
}
