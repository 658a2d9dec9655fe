/*
 * Binding reads the condition and running throws with the message if it was false, so an assertion
 * that holds costs only the default pause.
 */
namespace Corvel;

/// <summary><c>$assert({condition}, message)</c> is a story error when the condition is false.</summary>
public sealed class AssertCommand : InkCommand
{
    private bool _assertion;
    private string _message = "";

    protected override void BindInk()
    {
        // Outside play the condition is taken as text only, and it has to be a runtime value.
        if (App.IsPlaying)
        {
            _assertion = NextBool();
        }
        else
        {
            string condition = NextString();
            if (!isLastParamRuntimeValue)
                throw new InkException($"Assertion not be a runtime value: \"{condition}\"");
        }
        _message = NextString();
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        _assertion ? defaultPauseTime : throw new InkException($"Assertion failed: {_message}");
}
