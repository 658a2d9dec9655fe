namespace TLW;

public class VariablesManager : DataAsset
{
}
