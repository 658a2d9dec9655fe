namespace Ferrow;

public sealed class Gamepad
{
    public bool IsConnected { get => throw null!; }
    public float Get(string control) => throw null!;
    public void Set(string control, float value) => throw null!;
}
