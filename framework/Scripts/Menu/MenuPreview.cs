namespace TLW;

/// <summary>Shows a menu in the editor.</summary>
public class MenuPreview : Component
{
}
