namespace Corvel;

/// <summary><c>$nextTitleData(sprite, [fontSize])</c> sets the picture and the font size of the next title card.</summary>
public sealed class NextTitleDataCommand : InkCommand
{
    private NextTitleData? _data;

    protected override void BindInk() => _data = new NextTitleData(NextSprite(), NextFloat(throwOnFail: false));

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RuntimeGameState.NextTitleData = _data;
        return defaultPauseTime;
    }
}
