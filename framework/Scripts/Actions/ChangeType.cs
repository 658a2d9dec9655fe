namespace TLW;

/// <summary>Whether an action enables or disables its target.</summary>
public enum ChangeType
{
    Enable,
    Disable,
}
