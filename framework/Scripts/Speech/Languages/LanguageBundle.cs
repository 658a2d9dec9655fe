using System.Collections;

namespace TLW;

/// <summary>The asset bundle that is loaded for one kind of speech file: voice clips or lip-sync data.</summary>
internal sealed class LanguageBundle
{
    public AssetBundle? Current { get; private set; }
    public string Name { get; private set; } = "";

    /// <summary>Replaces the bundle, and unloads the old one unless the other kind of file still uses it.</summary>
    public void Set(AssetBundle? bundle, LanguageBundle other)
    {
        if (Current != bundle && Current != other.Current)
            Current?.Unload();
        Current = bundle;
        Name = bundle?.Name ?? "";
    }

    /// <summary>Switches to the bundle of that name; an empty name only unloads.</summary>
    public IEnumerator Load(string name, LanguageBundle other)
    {
        if (name == Name)
            yield break;
        if (name.Length == 0 || name == other.Name)
        {
            Set(name.Length == 0 ? null : other.Current, other);
            yield break;
        }

        AssetBundleLoad load = AssetBundle.Load(name);
        yield return load;
        Set(load.Result, other);
        if (load.Result is null)
            TLWDebug.LogWarning($"Failed to load AssetBundle '{load.Path}'");
    }
}
