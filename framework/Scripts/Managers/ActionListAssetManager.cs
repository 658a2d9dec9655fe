namespace TLW;

public class ActionListAssetManager : Component
{
}
