namespace Corvel;

/// <summary>Writes the game's version into the text on its object.</summary>
public sealed class VersionLabel : Component
{
    /// <summary>An optional second line.</summary>
    public string postText = "";

    public override void OnReady() => Find.Component<UiText>(GameObject).Text = GetText(postText);

    public static string GetText(string postText = "") =>
        string.IsNullOrWhiteSpace(postText) ? SettingsResolver.FullVersion ?? "" : $"{SettingsResolver.FullVersion}\n{postText}";
}
