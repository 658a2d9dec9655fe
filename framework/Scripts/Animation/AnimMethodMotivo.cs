namespace TLW;

/// <summary>What an action does to an object that is animated by parameters.</summary>
public enum AnimMethodMotivo
{
    ChangeParameterValue,
    PlayCustom,
    BlendShape,
}
