namespace TLW;

/// <summary>What a right click does while an item is selected.</summary>
public enum RightClickInventory
{
    DeselectsItem,
    ExaminesItem,
    DoesNothing,
    ExaminesHotspot,
}
