namespace TLW;

public class ActionList : Component
{
}
