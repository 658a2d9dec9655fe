/*
 * Shows the save button only for input methods with in-game saves, keeps its enabled state current
 * each frame, and cuts the confirmation short when the pause state changes.
 */
namespace Corvel;

/// <summary>The in-game bar: its scale, and the quick-save button with its confirmation.</summary>
public sealed class InGameUILogic : SingletonScreen<InGameUILogic>
{
    public Transform container = null!;
    public UiButton? saveButton;
    public Director? savedTimeline;

    /// <summary>The check mark that <see cref="savedTimeline"/> fades in and out.</summary>
    public UiImage? checkImage;

    protected override void OnBecomeInstance() => container.SetMenuScale(RuntimeGameState.InputHandlerInfo.Settings.InGameScale);

    public override void OnReady()
    {
        bool hasInGameSaves = RuntimeGameState.InputHandlerInfo.Settings.HasInGameSaves;
        RuntimeMenu.inGameSaveButton.IsVisible = hasInGameSaves;
        if (hasInGameSaves)
            RuntimeMenu.OnPauseChange += CancelSavedTimeline;
    }

    public override void OnUpdate()
    {
        // Polled, so the button follows CanSave without an event.
        if (saveButton is not null && RuntimeMenu.inGameSaveButton.IsVisible)
            saveButton.Enabled = SaveUtils.CanSave;
    }

    /// <summary>
    /// Harmless when OnReady never subscribed: removing an absent handler does nothing.
    /// </summary>
    public override void OnDestroy() => RuntimeMenu.OnPauseChange -= CancelSavedTimeline;

    public void PlaySavedTimeline() => savedTimeline.PlayUnscaled();

    private void CancelSavedTimeline(bool isPaused)
    {
        if (savedTimeline is not { IsPlaying: true })
            return;
        savedTimeline.Stop();
        // A stopped timeline no longer fades the check mark out, so it would stay at whatever
        // alpha it had reached.
        checkImage?.SetAlpha(0);
    }
}
