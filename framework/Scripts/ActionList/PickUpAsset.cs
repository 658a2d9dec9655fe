namespace TLW;

/// <summary>Which of a pick-up's two assets is given parameters.</summary>
public enum PickUpAsset
{
    OnGrab,
    OnDrop,
}
