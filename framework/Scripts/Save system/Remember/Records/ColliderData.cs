namespace TLW;

/// <summary>Whether a collider is enabled.</summary>
public class ColliderData : RememberData
{
    public bool isOn;
}
