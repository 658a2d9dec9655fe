namespace TLW;

/// <summary>The running quick-time event. Not built yet.</summary>
public class PlayerQTE : Component
{
    public void UpdateQTE() { }
}
