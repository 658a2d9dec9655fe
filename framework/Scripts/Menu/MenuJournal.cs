namespace TLW;

/// <summary>An element that shows pages of text. Not built yet.</summary>
public class MenuJournal : MenuElement { }
