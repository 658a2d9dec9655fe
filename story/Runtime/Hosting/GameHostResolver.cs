/*
 * Maps the GameHost setting to a factory, creates the host, calls its OnResolve and returns it.
 * Subscribers to OnBeforeResolve run first and can make Resolve return null by setting
 * IsRecompileNecessary. During play a second call throws until the registered reset clears the
 * flag.
 */
namespace Corvel;

/// <summary>Chooses the platform host that the settings name, once a run.</summary>
public static class GameHostResolver
{
    /// <summary>
    /// The factories return object because a reserved host class implements IGameHost only when a
    /// build adds its second part; Create checks the cast at run time instead. Keys match
    /// case-sensitively, so "steam" finds nothing.
    /// </summary>
    private static readonly Dictionary<string, Func<object>> _knownHosts = new()
    {
        [nameof(GameHostName.Standalone)] = () => new StandaloneGameHost(),
        [nameof(GameHostName.Steam)] = () => new SteamGameHost(),
        [nameof(GameHostName.GOG)] = () => new GogGameHost(),
        [nameof(GameHostName.Trail)] = () => new TrailGameHost(),
        [nameof(GameHostName.Switch)] = () => new SwitchGameHost(),
        [nameof(GameHostName.Android)] = () => new AndroidGameHost(),
        [nameof(GameHostName.iOS)] = () => new iOSGameHost(),
    };

    private static bool _isResolved;

    static GameHostResolver() =>
        GameRun.RegisterReset(() =>
        {
            _isResolved = false;
            // Handlers are dropped too, so they must subscribe again after a reset.
            OnBeforeResolve = null;
        });

    /// <summary>A subscriber may stop the resolution, which then gives no host.</summary>
    public static event Action<ResolveInfo>? OnBeforeResolve;

    public static IGameHost? Resolve()
    {
        if (App.IsPlaying && _isResolved)
            throw new InvalidOperationException("Game host has already been resolved");
        // Set before the subscribers run, so a stopped or failed attempt also counts as the one
        // allowed in play.
        _isResolved = true;

        ResolveInfo info = new();
        OnBeforeResolve?.Invoke(info);
        if (info.IsRecompileNecessary)
            return null;

        IGameHost host = Create(SettingsResolver.Settings.GameHost);
        if (!App.IsEditor)
            Log.Message($"Resolved game host: {host.GetType().Name}");
        host.OnResolve();
        return host;
    }

    private static IGameHost Create(string name)
    {
        if (!_knownHosts.TryGetValue(name, out Func<object>? create))
            throw new InvalidOperationException($"No IGameHost registered matching the name \"{name}\"");
        object host = create();
        return host as IGameHost
            ?? throw new InvalidOperationException(
                $"Failed to convert resolved host {host.GetType().Name} into a IGameHost - "
                    + "ensure both partial implementations are part of the build and resides in the same namespace"
            );
    }

    public sealed class ResolveInfo
    {
        public bool IsRecompileNecessary { get; set; }
    }
}

public enum GameHostName
{
    Standalone,
    Steam,
    GOG,
    Trail,
    Switch,
    Android,
    iOS,
}
