/*
 * Passes the configured text unchanged to App.OpenLink and returns 0, so the action list does not
 * wait for the browser.
 */
namespace Corvel;

/// <summary>Opens a link in the browser.</summary>
public class ActionCustomOpenUrl : Action
{
    public string url = "";

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Open URL (Pellwick)";
    public override string Description => "";

    public override float Run()
    {
        App.OpenLink(url);
        return 0;
    }
}
