using System.Numerics;

namespace Ferrow;

/// <summary>
/// How a sprite sheet (atlas) is cut into sprites. Without such a file an image is one sprite with its pivot in the middle and
/// 100 pixels a unit; <c>Art/walk.sprite.json</c> beside <c>Art/walk.png</c> says otherwise:
/// <code>{ "columns": 4, "rows": 2, "pivot": [0.5, 0], "pixelsPerUnit": 120 }</code>
/// The frames are called "Art/walk:walk_0" and so on, from left to right and top to bottom; "Art/walk" is the first.
/// Parts of different sizes are listed with their x, y, width and height in pixels from the bottom left; this one is
/// "Art/ann:head":
/// <code>{ "frames": { "head": [2, 90, 64, 80] } }</code>
/// </summary>
internal sealed class SpriteSheet
{
    public const string Ending = ".sprite.json";

    public int Columns = 1;
    public int Rows = 1;
    public Dictionary<string, Rect> Frames = [];

    /// <summary>The point placed at the object's position, in fractions of a frame from its bottom left.</summary>
    public Vector2 Pivot = new(0.5f, 0.5f);
    public float PixelsPerUnit = 100;

    /// <summary>The nine-slice border of every frame in pixels: left, top, right, bottom.</summary>
    public Vector4 Border = Vector4.Zero;

    public static Sprite? Read(AssetFile file)
    {
        if (GameRun.Current.Assets.Find(file.Path, typeof(Texture)) is not Texture texture)
            return null;
        SpriteSheet sheet = file.ReadBeside<SpriteSheet>(Ending);
        if (sheet.Columns < 1 || sheet.Rows < 1 || sheet.PixelsPerUnit <= 0)
            throw new ContentException($"{file.Path}{Ending}: columns, rows and pixelsPerUnit must be above 0");
        if (sheet.Columns > texture.Width || sheet.Rows > texture.Height)
            throw new ContentException(
                $"{file.Path}{Ending}: a picture of {texture.Width} by {texture.Height} pixels has no {sheet.Columns} columns and {sheet.Rows} rows"
            );
        if (sheet is { Columns: 1, Rows: 1, Frames.Count: 0 })
            return sheet.Cut(texture, 0, 0);

        Sprite? first = null;
        foreach ((string name, Rect area) in sheet.Frames)
        {
            if (
                area is not { X: >= 0, Y: >= 0, Width: > 0, Height: > 0 }
                || area.X + area.Width > texture.Width
                || area.Y + area.Height > texture.Height
            )
                throw new ContentException($"{file.Path}{Ending}: the frame \"{name}\" is empty or reaches beyond the picture");
            Keep(sheet.Cut(texture, area), name);
        }
        for (int frame = 0; sheet.Frames.Count == 0 && frame < sheet.Columns * sheet.Rows; frame++)
            Keep(sheet.Cut(texture, frame % sheet.Columns, frame / sheet.Columns), $"{texture.Name}_{frame}");
        return first;

        void Keep(Sprite sprite, string name)
        {
            sprite.Name = name;
            file.KeepPart(sprite);
            first ??= sprite;
        }
    }

    private Sprite Cut(Texture texture, int column, int row)
    {
        float width = (float)texture.Width / Columns,
            height = (float)texture.Height / Rows;
        return Cut(texture, new Rect(column * width, texture.Height - (row + 1) * height, width, height));
    }

    private Sprite Cut(Texture texture, Rect area) =>
        new(texture, area)
        {
            Pivot = Pivot,
            PixelsPerUnit = PixelsPerUnit,
            Border = Border,
        };
}
