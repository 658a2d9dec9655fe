/*
 * Only prepares the shake: BindInk picks the list and writes its two parameters, and ListCommand
 * does the running.
 */
namespace Corvel;

/// <summary><c>$camShake([intensity], [seconds], [async])</c> runs the library's camera-shake list.</summary>
public sealed class CameraShakeCommand : ListCommand
{
    private const int DefaultIntensity = 35;
    private const float DefaultDuration = 2;

    protected override void BindInk()
    {
        assetList = SettingsResolver.GetActionList(KnownActionList._CameraShake);
        // A lone number is read as the intensity: 20 gives intensity 20 and keeps the duration of
        // 2 seconds.
        ActionListUtils.SetParameter(assetList, "Intensity", NextInt(throwOnFail: false) ?? DefaultIntensity);
        ActionListUtils.SetParameter(assetList, "Duration", NextFloat(throwOnFail: false) ?? DefaultDuration);
        isAsync = NextAsync();
    }
}
