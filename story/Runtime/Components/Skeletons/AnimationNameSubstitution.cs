namespace Corvel;

/// <summary>Declares that a standard animation name of a character is satisfied by another animation.</summary>
public sealed class AnimationNameSubstitution : Component
{
    public string OriginalName = "";
    public string NewName = "";
}
