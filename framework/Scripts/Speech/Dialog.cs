namespace TLW;

/// <summary>The lines that are being spoken in the scene.</summary>
public class Dialog : Component
{
}
