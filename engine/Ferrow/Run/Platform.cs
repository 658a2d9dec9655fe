namespace Ferrow;

public enum Platform
{
    Linux,
    Windows,
    Mac,
}
