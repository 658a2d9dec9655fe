namespace TLW;

/// <summary>Whose contact with a trigger counts.</summary>
public enum TriggerDetects
{
    Player,
    AnyObjectWithComponent,
    AnyObject,
    SetObject,
    AnyObjectWithTag,
}
