namespace TLW;

/// <summary>A saved game on disk.</summary>
public class SaveFile
{
}
