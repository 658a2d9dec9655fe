namespace TLW;

/// <summary>Why a character's head is turned: not at all, towards the active hotspot, or by command.</summary>
public enum HeadFacing
{
    None,
    Hotspot,
    Manual,
}
