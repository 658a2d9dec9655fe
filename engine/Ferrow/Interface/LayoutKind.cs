namespace Ferrow;

public enum LayoutKind
{
    Row,
    Column,
    Grid,
}
