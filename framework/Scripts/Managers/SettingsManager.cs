namespace TLW;

/// <summary>The settings that decide how the framework behaves.</summary>
public class SettingsManager : DataAsset
{
}
