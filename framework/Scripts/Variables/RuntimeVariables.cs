namespace TLW;

public class RuntimeVariables : Component
{
}
