using System.Runtime.CompilerServices;

namespace TLW;

/// <summary>The main scene's "GameEngine" object, which carries the services that end with the scene.</summary>
internal static class GameEngineObject
{
    private static GameObject? _gameObject;

    /// <summary>The service; null if the scene has no engine object or the object lacks it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)] // services are read thousands of times a frame
    public static T? Get<T>()
        where T : Component
    {
        T? cached = Cache<T>.component;
        return cached.Alive() && cached.GameObject == _gameObject ? cached : Find<T>();
    }

    /// <summary>For null, keeps the current object or else takes the first found.</summary>
    public static void Set(GameObject? gameObject)
    {
        if (gameObject.Alive())
            _gameObject = gameObject;
        else if (!_gameObject.Alive())
            _gameObject = FerrowVersionHandler.GetKickStarterComponent<KickStarter>()?.GameObject;
    }

    private static T? Find<T>()
        where T : Component
    {
        Set(null);
        return Cache<T>.component = _gameObject.OrNull()?.Get<T>();
    }

    private static class Cache<T>
        where T : Component
    {
        public static T? component;
    }
}
