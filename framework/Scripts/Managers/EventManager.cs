using System.Reflection;

namespace TLW;

/// <summary>
/// The global event hub. Each area of the game has a file of its own here:
/// first the kinds of handlers, then the slots that they subscribe to, then the <c>Call_</c> methods that the framework raises them by.
/// <para>
/// The slots belong to the class: a subscription lives until its owner removes it, whatever scenes come and go.
/// Handlers run in the order they subscribed, and where they answer, the last answer counts.
/// A change to a slot during a raise counts from the next one on.
/// </para>
/// </summary>
public partial class EventManager : Component
{
    /// <summary>A handler of an event that has nothing more to say than that it happened.</summary>
    public delegate void Delegate_Generic();

    static EventManager() => GameRun.RegisterReset(ClearSlots);

    /// <summary>The reactions that the game's author has set up listen as long as a scene's hub is there.</summary>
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
    /// Calls every listener, also when one throws: where the game's progress hangs on the raiser, a script's
    /// mistake must neither leave the player in the dark nor hold up a list for ever.
    /// False when a listener threw, so that the caller does not wait for it.
    /// </summary>
    private static bool Tell<T>(T? listeners, Action<T> tell)
        where T : Delegate
    {
        bool isHeardByAll = true;
        foreach (T listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                tell(listener);
            }
            catch (Exception exception)
            {
                Log.Error(exception);
                isHeardByAll = false;
            }
        }
        return isHeardByAll;
    }

    /// <summary>A new run starts without listeners. Found by kind, so that no slot can be forgotten here.</summary>
    private static void ClearSlots()
    {
        foreach (
            FieldInfo field in typeof(EventManager).GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        )
            if (field.FieldType.IsAssignableTo(typeof(Delegate)))
                field.SetValue(null, null);
    }
}
