namespace Corvel;

/// <summary><c>$url(address)</c> opens a link in the browser.</summary>
public sealed class UrlCommand : InkCommand
{
    private string _url = "";

    protected override void BindInk() => _url = NextUrl();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        App.OpenLink(_url);
        return defaultPauseTime;
    }
}
