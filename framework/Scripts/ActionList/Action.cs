namespace TLW;

public abstract class Action
{
}
