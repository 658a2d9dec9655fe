namespace TLW;

public class ActionListAsset : DataAsset
{
}
