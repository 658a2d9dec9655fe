namespace TLW;

/// <summary>What a variable is kept in sync with.</summary>
public enum VarLink
{
    None,
    PlaymakerVariable,
    OptionsData,
    CustomScript,
}
