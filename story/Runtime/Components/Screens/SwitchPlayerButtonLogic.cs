namespace Corvel;

/// <summary>Sits on a player button of the in-game bar and gives <see cref="SwitchPlayerButtonInfo"/> its parts.</summary>
public sealed class SwitchPlayerButtonLogic : Component
{
    public int playerId;
    public Director? attentionTimeline;
    public RectTransform buttonRect = null!;
    public RectTransform imageRect = null!;
    public FlexButton button = null!;

    private bool _isAttentionPlaying;
    private bool _isAttentionInterrupted;

    /// <summary>The colours of a player button that is not highlighted.</summary>
    public static ControlColors defaultButtonColors { get; private set; }

    public override void OnWake() => defaultButtonColors = button.Colors;

    public override void OnDisable() => _isAttentionInterrupted = _isAttentionPlaying;

    public override void OnLate()
    {
        // Hiding the bar, as each autosave does for its screenshot, stops the timeline and would freeze the button in mid-flash.
        if (_isAttentionInterrupted)
            attentionTimeline.PlayUnscaled();
        _isAttentionInterrupted = false;
        _isAttentionPlaying = attentionTimeline is { IsPlaying: true };
    }

    public void PlayAttentionAnim()
    {
        attentionTimeline.PlayUnscaled();
        _isAttentionPlaying = attentionTimeline is { IsPlaying: true };
    }
}
