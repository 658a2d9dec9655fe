namespace Corvel;

/// <summary><c>$nextScene(_Scene)</c> changes the scene. The section goes on when the new one has loaded.</summary>
public sealed class NextSceneCommand : InkCommand
{
    private string _sceneName = "";

    protected override void BindInk()
    {
        CheckParam<string>();
        // An unknown scene ends the section, like any other that cannot be opened.
        _sceneName = NextSceneName(isInkVar: true, throwOnFail: false)!;
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (_sceneName == SettingsResolver.CurrentSceneName)
            throw new InkException($"Trying to enter the currently active scene ({_sceneName})");
        return SceneDeparture.Begin(_sceneName)
            ? Queue(inkAction, ActionScene.CreateNew_Switch(_sceneName, forceReload: false, overlayCurrentScreen: false))
            : defaultPauseTime;
    }
}
