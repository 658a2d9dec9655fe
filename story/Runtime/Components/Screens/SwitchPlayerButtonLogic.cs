namespace Corvel;

/// <summary>Sits on a player button of the in-game bar and gives <see cref="SwitchPlayerButtonInfo"/> its parts.</summary>
public sealed class SwitchPlayerButtonLogic : Component
{
    public int playerId;
    public Director? attentionTimeline;
    public RectTransform buttonRect = null!;
    public RectTransform imageRect = null!;
    public FlexButton button = null!;

    /// <summary>The colours of a player button that is not highlighted.</summary>
    public static ControlColors defaultButtonColors { get; private set; }

    public override void OnWake() => defaultButtonColors = button.Colors;

    public void PlayAttentionAnim() => attentionTimeline.PlayUnscaled();
}
