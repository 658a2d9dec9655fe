namespace Ferrow;

/// <summary>A collision or trigger contact, from one collider's point of view.</summary>
public readonly struct Contact
{
    internal Contact(ContactPhase phase, Component other, bool isTrigger, float speed)
    {
        Phase = phase;
        Other = other;
        IsTrigger = isTrigger;
        Speed = speed;
    }

    /// <summary>Whether the contact begins, lasts or ends in this step.</summary>
    public ContactPhase Phase { get; }

    /// <summary>The collider on the other side.</summary>
    public Component Other { get; }

    /// <summary>True if either collider is a trigger.</summary>
    public bool IsTrigger { get; }

    /// <summary>The relative speed of the two.</summary>
    public float Speed { get; }
}
