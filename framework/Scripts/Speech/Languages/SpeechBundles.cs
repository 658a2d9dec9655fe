using System.Collections;

namespace TLW;

/// <summary>The asset bundles with the voice clips and the lip-sync files of the voice language. One bundle may serve as both.</summary>
internal sealed class SpeechBundles
{
    private Routine? _loading;

    public AssetBundle? Audio
    {
        get;
        set => field = Replace(field, value, Lipsync);
    }

    public AssetBundle? Lipsync
    {
        get;
        set => field = Replace(field, value, Audio);
    }

    public bool IsLoading => _loading is { IsDone: false };

    /// <summary>Abandons a load that is still running.</summary>
    public void StartLoading(Component runner, int languageIndex, Language? language)
    {
        _loading?.Stop();
        _loading = runner.StartRoutine(Load(languageIndex, language));
    }

    /// <summary>Unloads the old bundle unless the other kind of file still uses it.</summary>
    private static AssetBundle? Replace(AssetBundle? old, AssetBundle? replacement, AssetBundle? other)
    {
        if (old != replacement && old != other)
            old?.Unload();
        return replacement;
    }

    private IEnumerator Load(int languageIndex, Language? language)
    {
        yield return Open(language?.audioAssetBundle, bundle => Audio = bundle);
        if (KickStarter.speechManager.UseFileBasedLipSyncing())
            yield return Open(language?.lipsyncAssetBundle, bundle => Lipsync = bundle);

        // Listeners must find the loading finished.
        _loading = null;
        EventManager.Call_OnLoadSpeechAssetBundle(languageIndex);
    }

    /// <summary>Hands over the bundle of that name, loading it if it is not one of the two; none for an empty name.</summary>
    private IEnumerator Open(string? name, Action<AssetBundle?> assign)
    {
        if (string.IsNullOrEmpty(name))
            assign(null);
        else if (name == Audio?.Name)
            assign(Audio);
        else if (name == Lipsync?.Name)
            assign(Lipsync);
        else
        {
            AssetBundleLoad load = AssetBundle.Load(name);
            yield return load;
            assign(load.Result);
            if (load.Result is null)
                TLWDebug.LogWarning($"Failed to load AssetBundle '{load.Path}'");
        }
    }
}
