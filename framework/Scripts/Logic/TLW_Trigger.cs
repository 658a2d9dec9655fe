namespace TLW;

/// <summary>An action list that runs when something enters, stays in or leaves its collider.</summary>
public class TLW_Trigger : ActionList
{
    public void _Update() { }
}
