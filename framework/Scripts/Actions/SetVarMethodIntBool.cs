namespace TLW;

/// <summary>Where a new number or flag comes from.</summary>
public enum SetVarMethodIntBool
{
    EnteredHere,
    SetAsMotivoParameter,
}
