namespace TLW;

/// <summary>An input that runs an action list of its own.</summary>
public class ActiveInput
{
    public bool enabledOnStart = true;
    public bool isEnabled;

    public static void Upgrade() { }
}
