namespace TLW;

/// <summary>The player's options.</summary>
public class OptionsData
{
    public string linkedVariables = "";
}
