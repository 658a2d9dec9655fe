namespace TLW;

/// <summary>What outside the variables a variable keeps in step with.</summary>
public enum VarLink
{
    None,
    PlaymakerVariable,
    OptionsData,
    CustomScript,
}
