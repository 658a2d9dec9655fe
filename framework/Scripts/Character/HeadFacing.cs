namespace TLW;

/// <summary>Why a character's head is turned: not at all, towards the hotspot in hand, or because he was told to.</summary>
public enum HeadFacing
{
    None,
    Hotspot,
    Manual,
}
