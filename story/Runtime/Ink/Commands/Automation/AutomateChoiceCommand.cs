namespace Corvel;

/// <summary>
/// <c>$_choice("start of the text", number)</c> answers a conversation. The text decides, so that a script survives new options;
/// the number, from 1, is the fallback for a changed or translated text.
/// </summary>
public sealed class AutomateChoiceCommand : AutomationCommand
{
    public const string CommandName = "_choice";

    private string _startText = "";
    private int _number;

    protected override void BindInk()
    {
        // The action log records an empty start for an option that begins with a quote which it cannot write.
        CheckParam<string>();
        _startText = NextString(throwOnFail: false)!;
        _number = NextInt();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        GameState state = KickStarter.stateHandler.gameState;
        if (RuntimeGameState.HasRunFirstChoice && state != GameState.DialogOptions)
        {
            throw new InkException(
                $"Can't automate conversation because the gameState is set to \"{state}\" rather than \"{GameState.DialogOptions}\""
            );
        }
        Conversation conversation = KickStarter.playerInput.activeConversation.OrNull()
            ?? throw new InkException("No conversation active for automating answer");

        int number = ChooseNumber(conversation.options);
        Await($"Choice answer: \"{_startText}\" ({number})");
        conversation.RunOption(number - 1, false);
        RuntimeGameState.HasRunFirstChoice = true;
        return defaultPauseTime;
    }

    private int ChooseNumber(List<ButtonDialog> options)
    {
        List<ButtonDialog> matches = _startText.Length == 0 ? [] : options.FindAll(IsMeant);
        if (matches is [ButtonDialog match])
        {
            int found = options.IndexOf(match) + 1;
            if (found != _number)
                Log.Message($"Choice text starting with \"{_startText}\" has a new option id (old: {_number} new: {found})");
            return found;
        }

        if (_number < 1 || _number > options.Count)
            throw new InkException($"Automation answer {_number} is currently unavailable");
        string fallback =
            $"starting with \"{_startText}\" found - falling back on option {_number} (\"{options[_number - 1].label}\")";
        Log.Warning(
            matches.Count == 0
                ? $"No choice text {fallback} - this could be because the choice text has changed, or the player has changed language"
                : $"More than one choice text {fallback}"
        );
        return _number;
    }

    // The log records a line's original text, while the label is translated and has typographic quotes.
    private bool IsMeant(ButtonDialog option) =>
        option.label.StartsWith(_startText, StringComparison.Ordinal)
        || KickStarter.speechManager.GetLine(option.lineID)?.text.StartsWith(_startText, StringComparison.Ordinal) == true;
}
