namespace TLW;

/// <summary>How a save slot shows when it was written.</summary>
public enum SaveTimeDisplay
{
    DateOnly,
    TimeAndDate,
    None,
    CustomFormat,
}
