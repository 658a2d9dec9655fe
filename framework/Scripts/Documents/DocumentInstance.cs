namespace TLW;

/// <summary>A document that the player has collected. Not built yet.</summary>
public class DocumentInstance { }
