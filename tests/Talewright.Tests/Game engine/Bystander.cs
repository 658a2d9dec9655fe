namespace TLW.Tests;

/// <summary>A sound that counts its updates, and may run the test's code in each.</summary>
public class Bystander : Sound
{
    public int Turns { get; private set; }
    public System.Action? OnTurn { get; set; }

    public override void _Update()
    {
        Turns++;
        OnTurn?.Invoke();
    }
}
