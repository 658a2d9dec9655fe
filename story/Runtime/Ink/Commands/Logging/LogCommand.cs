namespace Corvel;

/// <summary><c>$log(text)</c> writes the text to the log as it stands, commas and quotes included.</summary>
public class LogCommand : InkCommand
{
    protected string message = "";

    protected override void BindInk()
    {
        message = parametersText ?? "";
        paramIndex = parameters.Length;
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        Write();
        return defaultPauseTime;
    }

    protected virtual void Write() => Log.Message(message);
}
