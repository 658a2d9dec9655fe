using System.Reflection;

namespace TLW;

/// <summary>
/// The global event hub. Each area of the game has a file of its own here:
/// first the delegate types, then the events, then the <c>Call_</c> methods that raise them.
/// <para>
/// The events are static: a subscription lasts across scenes until its owner removes it. Listeners run in subscription order, and
/// where they return a value, the last one counts. A subscription change during a raise takes effect from the next raise.
/// </para>
/// </summary>
public partial class EventManager : Component
{
    /// <summary>A listener for an event without arguments.</summary>
    public delegate void Delegate_Generic();

    static EventManager() => GameRun.RegisterReset(ClearListeners);

    /// <summary>The authored event reactions are subscribed for as long as the scene's event manager is enabled.</summary>
    public override void OnEnable()
    {
        if (KickStarter.Optional.settingsManager is not { } settings)
            return;
        foreach (EventBase reaction in settings.events)
            reaction.Register();
    }

    public override void OnDisable()
    {
        if (KickStarter.Optional.settingsManager is not { } settings)
            return;
        foreach (EventBase reaction in settings.events)
            reaction.Unregister();
    }

    /// <summary>
    /// Calls every listener even if one throws, for events that progress depends on: a script error must not leave a black screen
    /// or block a list forever. False if a listener threw, so that the caller does not wait for it.
    /// </summary>
    private static bool RaiseSafely<T>(T? listeners, Action<T> raise)
        where T : Delegate
    {
        bool hasSucceeded = true;
        foreach (T listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                raise(listener);
            }
            catch (Exception exception)
            {
                Log.Error(exception);
                hasSucceeded = false;
            }
        }
        return hasSucceeded;
    }

    /// <summary>A new run starts without listeners. The events are found by reflection, so that none can be missed.</summary>
    private static void ClearListeners()
    {
        foreach (
            FieldInfo field in typeof(EventManager).GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        )
            if (field.FieldType.IsAssignableTo(typeof(Delegate)))
                field.SetValue(null, null);
    }
}
