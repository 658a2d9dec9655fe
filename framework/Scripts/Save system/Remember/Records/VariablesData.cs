namespace TLW;

/// <summary>The variables text of a <see cref="Variables"/> component.</summary>
public class VariablesData : RememberData
{
    public string variablesData = "";
}
