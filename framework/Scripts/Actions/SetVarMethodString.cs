namespace TLW;

/// <summary>Where a new text comes from.</summary>
public enum SetVarMethodString
{
    EnteredHere,
    SetAsMenuElementText,
    CombinedWithOtherString,
}
