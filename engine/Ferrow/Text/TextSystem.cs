using System.Numerics;

namespace Ferrow;

/// <summary>What all texts of a run share: the glyph atlas and the default font.</summary>
internal sealed class TextSystem
{
    private readonly TextBlock _measured = new();
    private Font? _defaultFont;

    public GlyphAtlas Glyphs { get; } = new();

    /// <summary>The font that comes with the engine.</summary>
    public Font BuiltInFont { get; } = new(FontFile.BuiltIn, FontFile.BuiltInBold) { Name = "Inter" };

    /// <summary>The font for texts without one of their own: the project's, if it names one.</summary>
    public Font DefaultFont => _defaultFont ??= FindDefault();

    public Vector2 Measure(string text, in TextStyle style, float width)
    {
        _measured.Set(text, style, new Vector2(width, 0));
        return _measured.Rendered;
    }

    private Font FindDefault()
    {
        if (GameRun.Current.Project.Font is not { } path)
            return BuiltInFont;
        if (Assets.Find<Font>(path) is { } font)
            return font;
        Log.Error($"game.json: font: \"{path}\" is missing or damaged");
        return BuiltInFont;
    }
}
