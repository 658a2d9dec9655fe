namespace Ferrow;

/// <summary>Two colliders that touch, as one side sees it.</summary>
public readonly struct Contact
{
    internal Contact(ContactPhase phase, Component other, bool isTrigger, float speed)
    {
        Phase = phase;
        Other = other;
        IsTrigger = isTrigger;
        Speed = speed;
    }

    public ContactPhase Phase { get; }

    /// <summary>The collider on the other side.</summary>
    public Component Other { get; }

    /// <summary>One of the two only notices and does not stop anything.</summary>
    public bool IsTrigger { get; }

    /// <summary>How fast the two move against each other.</summary>
    public float Speed { get; }
}
