namespace TLW;

/// <summary>A scene that is open beside the main one.</summary>
public class SubScene : Component
{
}
