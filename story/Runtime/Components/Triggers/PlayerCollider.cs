namespace Corvel;

/// <summary>Reports the 2D trigger contacts of its object to a game's scripts.</summary>
public sealed class PlayerCollider : Component
{
    static PlayerCollider() => GameRun.RegisterReset(() => OnCollision = null);

    /// <summary>Raised with true when a contact begins and false when it ends, and the other collider.</summary>
    public static event Action<bool, Collider2D>? OnCollision;

    public override void OnContact(in Contact contact)
    {
        if (contact is { IsTrigger: true, Phase: not ContactPhase.Stays, Other: Collider2D other })
            OnCollision?.Invoke(contact.Phase == ContactPhase.Began, other);
    }
}
