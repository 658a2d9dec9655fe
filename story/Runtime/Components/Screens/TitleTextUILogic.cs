namespace Corvel;

/// <summary>Lays a title card out. Each card is a new canvas, and consumes the picture that the story has prepared for it.</summary>
public sealed class TitleTextUILogic : Component
{
    public UiImage image = null!;
    public UiText text = null!;

    static TitleTextUILogic() => GameRun.RegisterReset(static () => defaultFontSize = null);

    public static float? defaultFontSize { get; private set; }

    public override void OnWake()
    {
        defaultFontSize ??= text.Style.Size;
        NextTitleData? title = RuntimeGameState.NextTitleData;
        RuntimeGameState.NextTitleData = null;

        text.LayOutWithPicture(image, hasPicture: title is not null);
        text.SetFontSize(title?.FontSize ?? defaultFontSize.Value);
        if (title is not null)
            image.Sprite = title.Sprite;
    }
}
