/*
 * Rebuilds the page each time it shows: the old entries are destroyed, then the heading and the
 * objectives are added as copies of one template. OnShow does this and then lets the base classes
 * show the page.
 */
namespace Corvel;

/// <summary>The current player's objectives, the completed ones struck through.</summary>
public sealed class JournalDocument : ScrollingDocument
{
    public GameObject scrollContent = null!;

    /// <summary>One line of text. It must not lie under <see cref="scrollContent"/>, which is emptied on each showing.</summary>
    public GameObject entryTemplate = null!;

    public override string DocumentTitle => "Journal";

    protected override void OnShow()
    {
        // The array is a snapshot, because destroying an entry at once changes the children being
        // walked.
        foreach (Transform entry in scrollContent.Transform.Children.ToArray())
            entry.GameObject.DestroyNow();

        AddEntry(TranslationUtils.GetSystemTextInGame(KnownSystemText.Journal_Header), TextMarks.Underline);
        ObjectiveInfo[] objectives = ObjectiveUtils.GetForCurrentPlayer();
        if (objectives.Length == 0)
            AddEntry(TranslationUtils.GetSystemTextInGame(KnownSystemText.Journal_NothingRightNow), TextMarks.None);
        foreach (ObjectiveInfo info in objectives)
        {
            if (info.Objective is not { } objective)
                continue;
            string description = TranslationUtils.GetTranslationInGame(objective.descriptionLineID, objective.description);
            bool isCompleted = info.DisplayMode == ObjectiveDisplayMode.ShowAsCompleted;
            AddEntry($"* {description}", isCompleted ? TextMarks.Strike : TextMarks.None);
        }
        // Comes last because the base class compares the content's height with the view's to
        // decide whether the scrollbar is active, and the entries should exist by then.
        base.OnShow();
    }

    private void AddEntry(string line, TextMarks marks)
    {
        GameObject entry = entryTemplate.Copy(scrollContent.Transform);
        // The copy is switched on here, so the template itself can stay inactive.
        entry.IsActive = true;
        UiText text = entry.Get<UiText>(Scope.AllChildren)
            ?? throw new InvalidOperationException($"The entry template \"{entry.Name}\" has no text");
        text.Text = line;
        // Only the marks change; the rest of the template's style is kept.
        text.Style = text.Style with { Marks = marks };
    }
}
