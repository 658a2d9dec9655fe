namespace TLW.Tests;

/// <summary>A sound that counts its turns, and may do something in each.</summary>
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
