namespace Corvel;

/// <summary><c>$load(saveId)</c> loads a saved game, which ends the section.</summary>
public sealed class LoadCommand : InkCommand
{
    private int _saveId;

    protected override void BindInk() => _saveId = NextInt();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        SaveSystem.LoadGame(_saveId);
        return defaultPauseTime;
    }
}
