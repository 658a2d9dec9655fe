namespace TLW;

public class Timer
{
}
