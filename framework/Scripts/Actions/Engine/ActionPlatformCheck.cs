/*
 * Answers a platform question from the operating system and the App class. CheckCondition maps the
 * chosen type to a test, and the desktop tests share IsDesktop, which rules out mobile systems and
 * browsers first.
 */
namespace TLW;

/// <summary>Checks which platform the game runs on.</summary>
public class ActionPlatformCheck : ActionCheck
{
    public PlatformType platformType;

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Check platform";
    public override string Description => "Checks which platform the game runs on.";

    private static bool IsMobile => OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();
    private static bool IsDesktop => !IsMobile && !OperatingSystem.IsBrowser();

    public static ActionPlatformCheck CreateNew(PlatformType platformToCheck) => new() { platformType = platformToCheck };

    /// <summary>
    /// The types overlap, so several can be true on one device: Android satisfies both TouchScreen
    /// and Android. TouchScreen goes by the operating system, so a Windows laptop with a touch
    /// screen doesn't count. An unknown type gives false.
    /// </summary>
    public override bool CheckCondition() =>
        platformType switch
        {
            PlatformType.Desktop => IsDesktop,
            PlatformType.TouchScreen => IsMobile,
            PlatformType.WebGL => OperatingSystem.IsBrowser(),
            PlatformType.Windows => IsDesktop && App.Platform == Platform.Windows,
            PlatformType.Mac => IsDesktop && App.Platform == Platform.Mac,
            PlatformType.Linux => IsDesktop && App.Platform == Platform.Linux,
            PlatformType.iOS => OperatingSystem.IsIOS(),
            PlatformType.Android => OperatingSystem.IsAndroid(),
            PlatformType.Editor => App.IsEditor,
            _ => false,
        };
}

public enum PlatformType
{
    Desktop,
    TouchScreen,
    WebGL,
    Windows,
    Mac,
    Linux,
    iOS,
    Android,
    Editor,
}
