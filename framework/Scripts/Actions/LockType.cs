namespace TLW;

/// <summary>Whether an action switches an ability on, switches it off or leaves it.</summary>
public enum LockType
{
    Enabled,
    Disabled,
    NoChange,
}
