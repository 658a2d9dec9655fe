namespace TLW;

/// <summary>An element that shows pages of text.</summary>
public class MenuJournal : MenuElement
{
}
