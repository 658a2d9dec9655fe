/*
 * Decides from the input handler's settings and the safe area's shape whether the small layout
 * applies, and adjusts a scale, margin or font size if so. The decision is made afresh on each
 * call.
 */
namespace Corvel;

/// <summary>The tablet layout: on a touch screen that is squarer than a phone's, the interface is drawn smaller.</summary>
public static class ScreenUtils
{
    private const int TabletMargin = 15;

    public static bool UsesTouch => KickStarter.settingsManager.inputMethod == InputMethod.TouchScreen;

    private static InputHandlerSettings Settings => RuntimeGameState.InputHandlerInfo.Settings;

    public static float GetCurrentAspectRatio() => TLWScreen.safeArea.Width / TLWScreen.safeArea.Height;

    /// <summary>
    /// Without a lower limit the answer is false. With a limit of 1.5, a 4:3 area (1.33) qualifies,
    /// and exactly 1.5 does not.
    /// </summary>
    public static bool CheckShouldShowTabletUI() =>
        Settings is { SupportsTabletUI: true, TabletScreenRatioLowerLimit: { } limit } && GetCurrentAspectRatio() < limit;

    /// <summary>
    /// The third factor is 1, so depth keeps its scale.
    /// </summary>
    public static Vector3 TryApplySmallUIMenuScale(Vector3 scale) =>
        CheckShouldShowTabletUI() ? scale * new Vector3(Settings.TabletUIScaleFactor, Settings.TabletUIScaleFactor, 1) : scale;

    public static int TryApplySmallUIInteractionMargin(int margin) => CheckShouldShowTabletUI() ? margin + TabletMargin : margin;

    public static float TryApplySmallUIFontSize(float modifier) => CheckShouldShowTabletUI() ? 1 : modifier;
}
