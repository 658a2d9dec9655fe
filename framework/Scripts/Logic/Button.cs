namespace TLW;

/// <summary>One interaction of a hotspot.</summary>
public class Button
{
}
