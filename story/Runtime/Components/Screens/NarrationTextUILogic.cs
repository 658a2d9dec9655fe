namespace Corvel;

/// <summary>Lays a narration box out. Each line is a new canvas; every second one shows the narrators' portrait.</summary>
public sealed class NarrationTextUILogic : Component
{
    private const string PortraitName = "MorraAndVondo1";

    private static bool _shouldShow;

    public UiImage image = null!;
    public UiText text = null!;

    static NarrationTextUILogic() => GameRun.RegisterReset(static () => _shouldShow = false);

    public override void OnWake()
    {
        Log.Message("Awake");
        if (_shouldShow)
            image.Sprite = SettingsResolver.GetSprite(PortraitName);
        text.LayOutWithPicture(image, hasPicture: _shouldShow);
        _shouldShow = !_shouldShow;
    }
}
