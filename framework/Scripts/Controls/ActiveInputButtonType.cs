namespace TLW;

/// <summary>When a button counts.</summary>
public enum ActiveInputButtonType
{
    OnButtonDown,
    OnButtonUp,
}
