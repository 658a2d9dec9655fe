namespace TLW;

/// <summary>The words that save slots are shown with.</summary>
public class SaveLabels
{
}
