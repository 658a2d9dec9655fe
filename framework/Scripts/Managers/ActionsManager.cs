namespace TLW;

public class ActionsManager : DataAsset
{
}
