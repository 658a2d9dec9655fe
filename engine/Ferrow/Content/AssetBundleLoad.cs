namespace Ferrow;

/// <summary>An asset bundle that is being opened.</summary>
public sealed class AssetBundleLoad : Loading
{
    internal AssetBundleLoad(string name)
    {
        Path = $"bundles/{name}";
        GameRun.Current.Assets.Follow(() => Finish(name));
    }

    /// <summary>The bundle's folder in the content.</summary>
    public string Path { get; }

    /// <summary>Null until the load is done, and when it has failed.</summary>
    public AssetBundle? Result { get; private set; }

    private bool Finish(string name)
    {
        string folder = Path + "/";
        List<string> assetPaths = [];
        foreach (string file in GameRun.Current.Content.Files)
            if (file.StartsWith(folder, StringComparison.Ordinal) && AssetImporters.EndingOf(file) is { } ending)
                assetPaths.Add(file[..^ending.Length]);

        Result = assetPaths.Count > 0 ? new AssetBundle(name, assetPaths) : null;
        IsFailed = Result is null;
        Progress = 1;
        IsDone = true;
        return true;
    }
}
