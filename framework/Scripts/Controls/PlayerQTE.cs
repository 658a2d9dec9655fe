namespace TLW;

/// <summary>The running quick-time event.</summary>
public class PlayerQTE : Component
{
    public void UpdateQTE() { }
}
