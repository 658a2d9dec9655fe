/*
 * Reacts to the three events of the FeedbackForm on the same object, to which it subscribes on
 * waking. Opening turns on text input mode and pauses the game, and closing undoes both. The form
 * raises Submitted after creating the report but before saving it, so whatever is added in that
 * handler is stored with it.
 */
using System.Text;
using Corvel;

namespace Veskar;

/// <summary>Beside the <see cref="FeedbackForm"/>: pauses the game while it is open, and adds the version, objectives and action log to a report.</summary>
public sealed class CustomFeedbackFormLogic : Component
{
    public UiText? summaryText;
    public UiText? detailsText;

    /// <summary>Whether this component paused the game.</summary>
    private bool _isPaused;

    private FeedbackForm Form => Find.Component<FeedbackForm>(GameObject);
    /// <summary>
    /// Throws until the first submission, since the form creates the report only then.
    /// </summary>
    private FeedbackReport Report => Form.CurrentReport ?? throw new InvalidOperationException("No report has been submitted");

    public override void OnWake()
    {
        Form.Opened += FormOpened;
        Form.Submitted += FormSubmitted;
        Form.Closed += FormClosed;
    }

    public void FormOpened()
    {
        RuntimeGameState.IsInTextInputMode = true;
        // If the game is already paused, _isPaused stays false, so closing the form leaves that
        // earlier pause in place.
        if (RuntimeMenu.IsPaused)
            return;
        RuntimeMenu.IsPaused = true;
        _isPaused = true;
    }

    public void FormSubmitted()
    {
        Report.AppendLine("Additional Info", $"Version: {SettingsResolver.FullVersion}");

        ObjectiveInfo[] objectives = ObjectiveUtils.GetAll(playerId: null);
        if (objectives.Length > 0)
            AttachFile(string.Join(Environment.NewLine, objectives.Select(Describe)), "objectives.txt");

        if (!SettingsResolver.Settings.IsActionLoggingEnabled)
            return;
        // Logged before the log is fetched, so that actions.txt includes this entry.
        RuntimeAutomation.LogComment(
            $"Submitting feedback ({OneLine(summaryText)}): \"{OneLine(detailsText)}\"",
            includeTime: true
        );
        AttachFile(RuntimeAutomation.GetActionLog(), "actions.txt");
    }

    public void FormClosed()
    {
        RuntimeGameState.IsInTextInputMode = false;
        if (!_isPaused)
            return;
        RuntimeMenu.ReleasePause();
        _isPaused = false;
    }

    /// <summary>
    /// Null content is written as "No content"; a file name used twice keeps only the later
    /// content.
    /// </summary>
    public void AttachFile(string? content, string fileName) =>
        Report.AttachFile(fileName, Encoding.UTF8.GetBytes(content ?? "No content"));

    /// <summary>
    /// Any display mode other than ShowAsCompleted is reported as "Active".
    /// </summary>
    private static string Describe(ObjectiveInfo info) =>
        $"{info.Objective?.description}: {(info.DisplayMode == ObjectiveDisplayMode.ShowAsCompleted ? "Done" : "Active")}";

    private static string OneLine(UiText? label) => label?.Text.ReplaceLineBreaks(" ") ?? "";
}
