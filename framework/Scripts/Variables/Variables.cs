namespace TLW;

public class Variables : Component
{
}
