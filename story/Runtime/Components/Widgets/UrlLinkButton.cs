namespace Corvel;

/// <summary>Opens a web address. Content calls <see cref="GoToUrl"/> from a button.</summary>
public sealed class UrlLinkButton : Component
{
    public string url = "";

    public void GoToUrl() => App.OpenLink(url);
}
