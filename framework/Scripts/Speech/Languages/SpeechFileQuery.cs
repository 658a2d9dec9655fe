/*
 * Finds the voice or lip-sync file of one line from the path that the speech manager builds for
 * it. FindInResources looks that path up among the game's assets and may retry without a language,
 * while FindIn searches an asset bundle by the last part of the path alone. Both return null after
 * logging a warning.
 */
namespace TLW;

/// <summary>Looks for the voice clip or lip-sync file of a line by its conventional name, and reports why there is none.</summary>
internal readonly struct SpeechFileQuery<T>(int lineID, Char? speaker, string languageName, bool forLipsync)
    where T : FerrowObject
{
    public T? FindInResources()
    {
        string path = GetPath(languageName);
        T? file = Find(path);
        // The retry drops the language from the path. The warning below still names the first
        // path, the one in the requested language.
        if (file is null && languageName.Length > 0 && KickStarter.speechManager.fallbackAudio)
            file = Find(GetPath(""));
        // An empty path gives null without a warning.
        if (file is null && path.Length > 0)
        {
            TLWDebug.LogWarning(
                forLipsync
                    ? $"Lipsync file 'Resources/{path}' ({typeof(T)}) not found."
                    : $"Audio file 'Resources/{path}' not found in Resources folder."
            );
        }
        return file;
    }

    public T? FindIn(AssetBundle? bundle, bool isLoading)
    {
        string kind = forLipsync ? "lipsync" : "audio";
        // Checked before the null test, so that a bundle still on its way is not reported as
        // missing.
        if (isLoading)
        {
            TLWDebug.LogWarning($"Cannot load {kind} file from AssetBundle as the AssetBundle is still being loaded.");
            return null;
        }

        string path = GetPath(languageName);
        // Keeps what follows the last slash: "Speech/Anna12" gives "Anna12". Without a slash,
        // LastIndexOf returns -1 and the whole path stays.
        string name = path[(path.LastIndexOf('/') + 1)..];
        if (bundle is null)
        {
            TLWDebug.LogWarning($"Cannot load {kind} file '{name}' from AssetBundle as no AssetBundle is currently loaded.");
            return null;
        }

        T? file = bundle.Find<T>(name);
        if (file is null)
        {
            TLWDebug.LogWarning(
                forLipsync
                    ? $"Lipsync file '{name}' ({typeof(T)}) not found in Asset Bundle '{bundle.Name}'."
                    : $"Audio file '{name}' not found in Asset Bundle '{bundle.Name}'."
            );
        }
        return file;
    }

    private static T? Find(string path) => path.Length > 0 ? Assets.Find<T>(path) : null;

    private string GetPath(string language) =>
        KickStarter.speechManager.GetAutoAssetPathAndName(lineID, speaker, language, forLipsync);
}
