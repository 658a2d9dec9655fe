using System.Runtime.CompilerServices;

namespace TLW;

/// <summary>The "PersistentEngine" object, which carries the services that outlive scenes.</summary>
internal static class PersistentEngineObject
{
    private static GameObject? _gameObject;

    /// <summary>The service, added if the object lacks it; null before the framework has started.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)] // services are read thousands of times a frame
    public static T? Get<T>()
        where T : Component, new()
    {
        T? cached = Cache<T>.component;
        return cached.Alive() && cached.GameObject == _gameObject ? cached : FindOrAdd<T>();
    }

    /// <summary>Looks for the object in the open scenes, unless it is known. False if there is none yet.</summary>
    public static bool Find()
    {
        if (!_gameObject.Alive())
            _gameObject = FerrowVersionHandler.GetKickStarterComponent<StateHandler>()?.GameObject;
        return _gameObject.Alive();
    }

    /// <summary>Creates the object from the game's template, or else with the default components.</summary>
    public static void Create() => _gameObject = CopyTemplate() ?? Build();

    private static T? FindOrAdd<T>()
        where T : Component, new()
    {
        if (!_gameObject.Alive())
            return null;
        return Cache<T>.component = _gameObject.Get<T>() ?? _gameObject.Add<T>();
    }

    private static GameObject? CopyTemplate()
    {
        if (KickStarter.Optional.settingsManager is { spawnPersistentEnginePrefab: false })
            return null;
        try
        {
            if (Assets.Find<GameObject>(Resource.persistentEngine) is { } template)
            {
                GameObject copy = template.Copy();
                copy.Name = Resource.persistentEngine;
                return copy;
            }
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
        TLWDebug.LogWarning("Could not locate Resources/PersistentEngine prefab - generating from scratch.");
        return null;
    }

    private static GameObject Build()
    {
        GameObject engine = new(Resource.persistentEngine);
        engine.Add<Options>();
        engine.Add<RuntimeInventory>();
        engine.Add<RuntimeVariables>();
        engine.Add<StateHandler>();
        engine.Add<SceneChanger>();
        engine.Add<SaveSystem>();
        engine.Add<LevelStorage>();
        engine.Add<PlayerMenus>();
        engine.Add<RuntimeLanguages>();
        engine.Add<ActionListAssetManager>();
        engine.Add<PlayerSpawner>();
        engine.Add<RuntimeDocuments>();
        engine.Add<RuntimeObjectives>();
        return engine;
    }

    private static class Cache<T>
        where T : Component
    {
        public static T? component;
    }
}
