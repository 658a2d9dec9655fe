namespace Ferrow;

public sealed class CallList
{
    public void Run() => throw null!;
}
