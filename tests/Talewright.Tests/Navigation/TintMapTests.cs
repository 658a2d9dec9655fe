/*
 * Checks how a sprite takes its colour from a tint map. MakeMap builds a two-pixel picture, the
 * test makes a lamp follow it, and ColorAt moves the lamp and runs a frame before reading its
 * colour. TestRun drives the clock, so the fade can be sampled halfway and after its end.
 */
namespace TLW.Tests;

public class TintMapTests
{
    [Fact]
    public void A_sprite_takes_the_colour_of_the_place_where_it_stands()
    {
        using var run = TestRun.Open("Yard");
        TintMap map = MakeMap(left: 0xFF0000FF, right: 0xFFFF0000);
        map.colorModifier = new Color(1, 1, 1, 0.9f); // its alpha must not reduce the sprite's
        SpriteRenderer lamp = new GameObject("Lamp").Add<SpriteRenderer>();
        lamp.Color = new Color(1, 1, 1, 0.5f);
        FollowTintMap tint = lamp.GameObject.Add<FollowTintMap>();
        tint.tintMap = map;
        tint.ResetTintMap();
        tint.SetIntensity(1);

        // The pixel centres lie at x -1 and 1. Thus -1.5 is pure red, 0 is the even mix, and 5 is
        // off the map and keeps white.
        Assert.Equal(new Color(1, 0, 0, 0.5f), ColorAt(-1.5f));
        Assert.Equal(new Color(0.5f, 0, 0.5f, 0.5f), ColorAt(0));
        Assert.Equal(new Color(0, 0, 1, 0.5f), ColorAt(1.5f));
        Assert.Equal(new Color(1, 1, 1, 0.5f), ColorAt(5));

        tint.SetIntensity(0, fadeTime: 1);
        run.Seconds(0.5f);
        Assert.Equal(0.5f, ColorAt(1.5f).R, 0.05f);
        run.Seconds(0.6f);
        Assert.Equal(new Color(1, 1, 1, 0.5f), ColorAt(1.5f));

        Color ColorAt(float x)
        {
            lamp.Transform.Position = new Vector3(x, 0, 0);
            run.Frames();
            return lamp.Color;
        }
    }

    /// <summary>Four units wide and one high.</summary>
    private static TintMap MakeMap(uint left, uint right)
    {
        Texture glow = new(2, 1);
        glow.Pixels[0] = left;
        glow.Pixels[1] = right;
        // Inactive until the picture has its sprite and size, so the map isn't enabled half built.
        GameObject map = new("Glow") { IsActive = false };
        SpriteRenderer picture = map.Add<SpriteRenderer>();
        picture.Sprite = new Sprite(glow, new Rect(0, 0, 2, 1));
        picture.Size = new Vector2(4, 1);
        TintMap tintMap = map.Add<TintMap>();
        map.IsActive = true;
        return tintMap;
    }
}
