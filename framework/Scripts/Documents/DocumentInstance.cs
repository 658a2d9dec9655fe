namespace TLW;

/// <summary>A document that the player has collected.</summary>
public class DocumentInstance
{
}
