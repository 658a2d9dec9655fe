namespace Ferrow;

/// <summary>An asynchronous asset load.</summary>
public sealed class AssetLoad<T> : Loading
{
    private readonly string _key;
    private Action<AssetLoad<T>>? _done;

    internal AssetLoad(string key) => _key = key;

    /// <summary>The asset; null while loading, if it does not exist, and after <see cref="Release"/>.</summary>
    public T? Result { get; private set; }

    /// <summary>Raised when the load ends, in success or failure; at once if it has already ended.</summary>
    public event Action<AssetLoad<T>>? Done
    {
        add
        {
            if (IsDone)
                value.Raise(this);
            else
                _done += value;
        }
        remove => _done -= value;
    }

    /// <summary>Blocks until the load has ended.</summary>
    public void Finish()
    {
        if (IsDone)
            return;
        string path = PathOf(_key);
        try
        {
            Result = (T?)(object?)GameRun.Current.Assets.Find(path, typeof(T));
            if (Result is null)
                Log.Error($"There is no {typeof(T).Name} \"{_key}\"{AssetStore.ExplainMissing(path, typeof(T))}.");
        }
        catch (ContentException exception)
        {
            Log.Error(exception.Message);
        }
        IsDone = true;
        IsFailed = Result is null;
        Progress = 1;
        _done.Raise(this);
        _done = null;
    }

    /// <summary>
    /// Drops the reference to the asset, so that <see cref="Assets.ReleaseUnused"/> can free it if nothing else holds it.
    /// </summary>
    public void Release() => Result = default;

    /// <summary>Completes at once if the asset is cached; otherwise a worker thread reads the files first.</summary>
    internal AssetLoad<T> Begin()
    {
        AssetStore store = GameRun.Current.Assets;
        string path = PathOf(_key);
        if (store.FindKnown(path, typeof(T), out FerrowObject? known) && known is not null)
        {
            Finish();
            return this;
        }
        var preloader = store.ReadAhead(path, typeof(T));
        store.Follow(() =>
        {
            Progress = Math.Max(Progress, 0.9f * preloader.Progress);
            if (preloader.IsDone)
                Finish();
            return IsDone;
        });
        return this;
    }

    private static string PathOf(string key) => GameRun.Current.Project.Keys.GetValueOrDefault(key, key);
}
