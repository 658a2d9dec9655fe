namespace TLW;

public class LocalVariables : Component
{
}
