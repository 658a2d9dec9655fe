namespace TLW;

/// <summary>What an action does to an object's animation.</summary>
public enum AnimMethod
{
    PlayCustom,
    StopCustom,
    BlendShape,
}
