namespace TLW;

/// <summary>The parameters that every character animated by parameters has.</summary>
public enum MotivoCharParameter
{
    MoveSpeedFloat,
    TalkBool,
    TurnFloat,
}
