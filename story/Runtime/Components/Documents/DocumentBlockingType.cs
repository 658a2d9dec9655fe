namespace Corvel;

/// <summary>What an open document does to the running game.</summary>
public enum DocumentBlockingType
{
    None,
    Pausing,
    PausingAndBlocking,
}
