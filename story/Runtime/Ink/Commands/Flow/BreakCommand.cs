namespace Corvel;

/// <summary><c>$break([exitPlayMode])</c> is a breakpoint for an editor. The running game checks the line and passes over it.</summary>
public sealed class BreakCommand : InkCommand
{
    private const string Word = "exitPlayMode";

    public bool isExitPlayMode;

    protected override void BindInk()
    {
        RefuseBlankParam(Word);
        isExitPlayMode = HasMoreParams && NextBoolString(Word);
    }
}
