using Corvel;

namespace Veskar;

/// <summary>
/// The form in which a player writes a report. Submitting stores the report as a folder beside the saved games and shows its
/// path. The text stays in the fields until a report has been stored, so closing the form or a failed write loses nothing.
/// </summary>
public sealed class FeedbackForm : Component
{
    /// <summary>Inactive while the form is closed.</summary>
    public GameObject window = null!;
    public UiInputField summaryField = null!;
    public UiInputField detailsField = null!;
    public UiButton submitButton = null!;
    public UiButton closeButton = null!;

    /// <summary>Shown after a report has been stored.</summary>
    public GameObject savedMessage = null!;

    /// <summary>Shown after a report could not be stored.</summary>
    public GameObject failedMessage = null!;

    /// <summary>Gets the report's folder, or the reason for the failure.</summary>
    public UiText resultText = null!;

    private GameObject? _selectionBeforeOpening;

    public event System.Action? Opened;

    /// <summary>Raised before the <see cref="CurrentReport"/> is stored, so that listeners can add to it.</summary>
    public event System.Action? Submitted;
    public event System.Action? Closed;

    public bool IsOpen => window.IsActive;

    /// <summary>The report that was submitted last.</summary>
    public FeedbackReport? CurrentReport { get; private set; }

    private bool HasText => !string.IsNullOrWhiteSpace(summaryField.Value) || !string.IsNullOrWhiteSpace(detailsField.Value);

    public override void OnWake()
    {
        submitButton.Clicked += Submit;
        closeButton.Clicked += Hide;
    }

    public override void OnUpdate()
    {
        if (!IsOpen)
            return;
        submitButton.IsInteractable = HasText;

        // A controller that navigated to a menu behind the form could never come back to close it.
        if (EventSystem.Current is { Selected: { } selected } events && !selected.Transform.IsUnder(window.Transform))
            events.Selected = closeButton.GameObject;

        if (Input.Keyboard.WasPressed(Key.Tab))
            SelectNext(Input.Keyboard.IsHeld(Key.LeftShift) || Input.Keyboard.IsHeld(Key.RightShift) ? -1 : 1);

        // On release: by then the same key's menu shortcut has been ignored in both of its phases.
        if (Input.Keyboard.WasReleased(Key.Escape))
            Hide();
    }

    public void Show()
    {
        if (IsOpen)
            return;
        _selectionBeforeOpening = EventSystem.Current?.Selected;
        window.IsActive = true;
        ShowResult(null, "");
        Opened?.Invoke();

        // A controller can neither type nor leave a field that is being edited.
        if (KickStarter.settingsManager.inputMethod == InputMethod.KeyboardOrController)
            EventSystem.Current?.Selected = closeButton.GameObject;
        else
            summaryField.BeginEditing();
    }

    public void Hide()
    {
        if (!IsOpen)
            return;
        window.IsActive = false;
        EventSystem.Current?.Selected = _selectionBeforeOpening.OrNull();
        Closed?.Invoke();
    }

    public void Submit()
    {
        CurrentReport = new FeedbackReport(summaryField.Value, detailsField.Value);
        Submitted?.Invoke();
        try
        {
            ShowResult(savedMessage, CurrentReport.Save(Storage.Folder));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Ferrow.Log.Error(exception, this);
            ShowResult(failedMessage, exception.Message);
            return;
        }
        summaryField.Value = "";
        detailsField.Value = "";
        EventSystem.Current?.Selected = closeButton.GameObject;
    }

    /// <param name="step">1 for the next control, -1 for the one before.</param>
    private void SelectNext(int step)
    {
        UiControl[] controls = [summaryField, detailsField, submitButton, closeButton];
        UiControl[] usable = [.. controls.Where(control => control.IsInteractable)];
        int current = Array.FindIndex(usable, control => control.GameObject == EventSystem.Current?.Selected);
        UiControl next = usable[(current + step + usable.Length) % usable.Length];
        if (next is UiInputField field)
            field.BeginEditing();
        else
            EventSystem.Current?.Selected = next.GameObject;
    }

    private void ShowResult(GameObject? message, string detail)
    {
        savedMessage.IsActive = message == savedMessage;
        failedMessage.IsActive = message == failedMessage;
        resultText.Text = detail;
    }
}
