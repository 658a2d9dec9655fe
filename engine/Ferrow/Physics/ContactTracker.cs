namespace Ferrow;

/// <summary>
/// Remembers which colliders touch, and tells the components of both objects when a contact begins, lasts and ends. One side
/// at least must belong to a body.
/// </summary>
internal abstract class ContactTracker<T>
    where T : Component
{
    // Solid bodies come to rest with a tiny gap, which still counts as a contact.
    protected const float Touch = 0.02f;

    private readonly Dictionary<(T, T), long> _seen = [];
    private readonly List<(T A, T B)> _over = [];
    private long _step;

    public void Update()
    {
        _step++;
        FindContacts();
        foreach (((T, T) pair, long step) in _seen)
            if (step != _step)
                _over.Add(pair);
        foreach ((T a, T b) in _over)
        {
            _seen.Remove((a, b));
            Tell(ContactPhase.Ended, a, b);
        }
        _over.Clear();
    }

    /// <summary>Calls <see cref="Note"/> for each pair that touches now.</summary>
    protected abstract void FindContacts();
    protected abstract Component? BodyOf(T collider);
    protected abstract bool IsTrigger(T collider);
    protected abstract float SpeedBetween(T a, T b);

    protected void Note(T mine, T other)
    {
        (T, T) pair = IgnoredPairs<T>.Ordered(mine, other);
        bool isKnown = _seen.TryGetValue(pair, out long step);
        if (step == _step)
            return; // already reported from the other side
        _seen[pair] = _step;
        Tell(isKnown ? ContactPhase.Stays : ContactPhase.Began, mine, other);
    }

    private void Tell(ContactPhase phase, T a, T b)
    {
        float speed = SpeedBetween(a, b);
        bool isTrigger = IsTrigger(a) || IsTrigger(b);
        TellSide(a, new Contact(phase, b, isTrigger, speed));
        TellSide(b, new Contact(phase, a, isTrigger, speed));
    }

    private void TellSide(T collider, in Contact contact)
    {
        Component? body = BodyOf(collider);
        TellObject(collider.GameObject, contact);
        if (body is not null && body.GameObject != collider.GameObject)
            TellObject(body.GameObject, contact);
    }

    private static void TellObject(GameObject it, in Contact contact)
    {
        for (int i = 0; i < it.Components.Count; i++)
        {
            Component component = it.Components[i];
            if (!component.IsOn || !component.Traits.HearsContacts)
                continue;
            try
            {
                component.OnContact(contact);
            }
            catch (Exception exception)
            {
                Log.Error(exception, component);
            }
        }
    }
}
