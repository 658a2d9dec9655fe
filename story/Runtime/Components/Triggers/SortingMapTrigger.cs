namespace Corvel;

/// <summary>Switches a character's sorting map when its collider enters or leaves this one.</summary>
public sealed class SortingMapTrigger : Component
{
    public SortingMap? inSortingMap;
    public SortingMap? outSortingMap;

    /// <summary>Contacts of one collider that follow each other within fewer frames than this count once.</summary>
    public int framePrecision = 3;

    private Component? _lastCollider;
    private long _lastFrameCount;

    public override void OnContact(in Contact contact)
    {
        if (!contact.IsTrigger || contact.Phase == ContactPhase.Stays)
            return;

        // Other colliders, such as the character's own hotspot, must not replace the remembered one, or no bounce would be seen.
        if (contact.Other.GameObject.Get<Char>() is not { } character)
            return;
        if (contact.Other == _lastCollider && Time.Frame - _lastFrameCount < framePrecision)
            return;
        _lastCollider = contact.Other;
        _lastFrameCount = Time.Frame;

        SortingMap? map = contact.Phase == ContactPhase.Began ? inSortingMap : outSortingMap;
        character.GameObject.Get<FollowSortingMap>(Scope.Children)?.SetSortingMap(map);
    }
}
