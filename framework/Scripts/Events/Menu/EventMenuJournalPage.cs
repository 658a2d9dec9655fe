/*
 * Runs, without values, when a page joins a journal or leaves it, as addRemove selects. Register
 * subscribes to both engine events and the handlers test the field when called, so changing it
 * after Register takes effect at once and Unregister still removes both subscriptions.
 */
namespace TLW;

/// <summary>A page is added to a journal, or removed.</summary>
public class EventMenuJournalPage : EventBase
{
    public AddRemove addRemove;

    public override string EventName => addRemove == AddRemove.Add ? "OnJournalPageAdd" : "OnJournalPageRemove";

    public override void Register()
    {
        EventManager.OnJournalPageAdd += OnJournalPageAdd;
        EventManager.OnJournalPageRemove += OnJournalPageRemove;
    }

    public override void Unregister()
    {
        EventManager.OnJournalPageAdd -= OnJournalPageAdd;
        EventManager.OnJournalPageRemove -= OnJournalPageRemove;
    }

    private void OnJournalPageAdd(MenuJournal journal, JournalPage page, int index)
    {
        if (addRemove == AddRemove.Add)
            Run();
    }

    private void OnJournalPageRemove(MenuJournal journal, JournalPage page, int index)
    {
        if (addRemove == AddRemove.Remove)
            Run();
    }
}
