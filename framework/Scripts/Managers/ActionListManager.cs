namespace TLW;

public class ActionListManager : Component
{
}
