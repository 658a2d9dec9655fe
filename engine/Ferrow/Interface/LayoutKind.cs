namespace Ferrow;

/// <summary>How a <see cref="UiLayout"/> arranges its children.</summary>
public enum LayoutKind
{
    Row,
    Column,
    Grid,
}
