namespace TLW;

/// <summary>Which way a menu element turns its page.</summary>
public enum TLW_ShiftInventory
{
    ShiftPrevious,
    ShiftNext,
}
