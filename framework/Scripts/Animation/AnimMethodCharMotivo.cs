namespace TLW;

/// <summary>What an action does to a character that is animated by parameters.</summary>
public enum AnimMethodCharMotivo
{
    ChangeParameterValue,
    SetStandard,
    PlayCustom,
}
