namespace TLW;

/// <summary>The documents that the player has collected.</summary>
public class RuntimeDocuments : Component
{
}
