namespace Corvel;

/// <summary>Documents, on a character's sprite child, an idle and talk pair that exists for some directions only.</summary>
public sealed class PartialStandardAnimation : Component
{
    public string IdleName = "";
    public string TalkName = "";
    public string SupportedDirections = "";
}
