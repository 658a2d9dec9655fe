/*
 * Checks that the culler saves drawing without changing the picture. Each test builds a list of
 * quads, draws it before and after Cull with a small software renderer, and compares the red
 * channel or the average number of draws per pixel. The renderer takes what it needs from the
 * items, indices and vertices of a list, so it draws the culler's output in the same way as its
 * input.
 */
namespace Ferrow.Window.Tests;

public class OverdrawTests
{
    private const int Width = 330,
        Height = 250;

    private static readonly Rect _whole = new(0, 0, 1, 1);

    private readonly OverdrawCuller _culler = new(static texture =>
        texture is null ? null : new AlphaMap(texture.Pixels, texture.Width)
    );

    [Fact]
    public void Culling_changes_no_pixel_of_shifted_mirrored_rotated_faded_and_clipped_sprites()
    {
        var random = new Random(5);
        Texture[] textures = [Hill(200, 120), Hill(333, 401), Hill(40, 40)];
        for (int round = 0; round < 40; round++)
        {
            var list = new DrawList();
            list.AddArea(null, new Rect(0, 0, Width, Height), new Color(0, 0, 1));
            for (int i = 0; i < 4; i++)
                list.AddQuad(
                    null,
                    textures[random.Next(textures.Length)],
                    new Rect(Between(-90, 90), Between(-90, 90), Between(150, 400), Between(150, 300)),
                    Matrix3x2.CreateRotation(IsRare() ? 0.3f : 0),
                    IsRare() ? new Rect(0.9f, 0.1f, -0.7f, 0.8f) : _whole,
                    new Color(1, 1, 1, IsRare() ? 0.5f : 1),
                    IsRare() ? new Rect(50, 40, 150, 120) : null
                );

            float[] wanted = Render(list).Picture;
            float[] shown = Render(_culler.Cull(list, Width, Height)).Picture;
            // The small tolerance allows for rounding in the texture coordinates of quads that
            // were cut.
            Assert.Equal(0, wanted.Zip(shown).Count(static it => MathF.Abs(it.First - it.Second) > 0.002f));
        }

        // The 0.3 keeps the edges off whole pixels, so the culler cannot count on aligned quads.
        float Between(float low, float high) => low + random.Next((int)(high - low)) + 0.3f;
        bool IsRare() => random.Next(5) == 0;
    }

    [Fact]
    public void What_is_transparent_or_hidden_is_not_drawn()
    {
        var window = new Rect(0, 0, Width, Height);
        var list = new DrawList();
        list.AddArea(null, window, new Color(0, 0, 1));
        list.AddArea(null, window, new Color(1, 0, 0));
        list.AddQuad(null, Hill(1000, 750), window, Matrix3x2.Identity, _whole, new Color(1, 1, 1));

        // Three layers cover the window. After culling, red hides blue and the hill hides part of
        // red, which leaves one draw a pixel and at most 0.4 more for overlaps.
        Assert.Equal(3, Render(list).Overdraw);
        Assert.InRange(Render(_culler.Cull(list, Width, Height)).Overdraw, 1, 1.4f);
    }

    /// <summary>Opaque below a slope and transparent above it, with a red gradient that shows a wrong texture coordinate.</summary>
    private static Texture Hill(int width, int height)
    {
        var texture = new Texture(width, height);
        // The slope rises from 0.3 of the height at the left to 0.8 at the right. Pixels above it
        // keep alpha 0 and red 0.
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            if (y < height * (0.3f + 0.5f * x / width))
                texture.Pixels[y * width + x] = 0xFF000000 | (uint)(255 * (x + y) / (width + height));
        return texture;
    }

    /// <summary>Draws the red channel of a list of quads, and counts how often a pixel is drawn on average.</summary>
    private static (float[] Picture, float Overdraw) Render(DrawList list)
    {
        var picture = new float[Width * Height];
        int drawn = 0;
        foreach (DrawItem item in list.Items)
        {
            // Relies on six indices for each quad, the first of which points to the first of four
            // consecutive vertices.
            for (int i = item.FirstIndex; i < item.FirstIndex + item.IndexCount; i += 6)
                drawn += RenderQuad(picture, item, list.Vertices.Slice(list.Indices[i], 4));
        }
        return (picture, (float)drawn / picture.Length);
    }

    private static int RenderQuad(float[] picture, DrawItem item, ReadOnlySpan<DrawVertex> corners)
    {
        Vector2 origin = corners[0].Position;
        Vector2 across = corners[3].Position - origin;
        Vector2 up = corners[1].Position - origin;
        // The inverse takes a pixel to the quad's own square from 0 to 1, so rotated quads need no
        // case of their own.
        Matrix3x2.Invert(new Matrix3x2(across.X, across.Y, up.X, up.Y, origin.X, origin.Y), out Matrix3x2 toQuad);
        int drawn = 0;
        for (int i = 0; i < picture.Length; i++)
        {
            var pixel = new Vector2(i % Width + 0.5f, i / Width + 0.5f);
            Vector2 at = Vector2.Transform(pixel, toQuad);
            // The far edges are left out, so a pixel on the seam of two adjoining quads is drawn
            // once and not blended twice.
            if (at is not { X: >= 0 and < 1, Y: >= 0 and < 1 } || item.Clip?.Contains(pixel) == false)
                continue;
            Vector2 coordinate = corners[0].Coordinate + at * (corners[2].Coordinate - corners[0].Coordinate);
            Color texel = item.Texture?.Sample(coordinate) ?? new Color(1, 1, 1);
            uint tint = corners[0].Color;
            // The blending is premultiplied: red is added without being scaled by the texel's
            // alpha. A fully transparent texel of the hill changes nothing but still counts as
            // drawn, which is how wasted drawing shows up.
            picture[i] = texel.R * (tint & 0xFF) / 255 + picture[i] * (1 - texel.A * (tint >> 24) / 255);
            drawn++;
        }
        return drawn;
    }
}
