namespace TLW.Tests;

/// <summary>A sound that counts its updates, and may run the test's code in each.</summary>
public class UpdateCounter : Sound
{
    public int Updates { get; private set; }
    public System.Action? Updating { get; set; }

    public override void _Update()
    {
        Updates++;
        Updating?.Invoke();
    }
}
