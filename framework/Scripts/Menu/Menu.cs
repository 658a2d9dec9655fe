namespace TLW;

/// <summary>A menu: a rectangle of elements that appears by its own rule.</summary>
public class Menu
{
}
