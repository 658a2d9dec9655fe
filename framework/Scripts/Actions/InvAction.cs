namespace TLW;

/// <summary>How an action changes a collection, such as an inventory or the holes of a navigation mesh.</summary>
public enum InvAction
{
    Add,
    Remove,
    Replace,
}
