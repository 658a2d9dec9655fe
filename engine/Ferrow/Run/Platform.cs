namespace Ferrow;

/// <summary>An operating system.</summary>
public enum Platform
{
    Linux,
    Windows,
    Mac,
}
