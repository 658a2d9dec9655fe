namespace TLW;

/// <summary>Colours what stands before it, by the picture that it carries.</summary>
public class TintMap : Component
{
}
