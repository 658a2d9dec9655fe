namespace Corvel;

/// <summary>Runs a story section.</summary>
public sealed class LogicTrigger : StoryTrigger
{
    /// <summary>The section's path, such as "Yard.nearGate".</summary>
    public string inkStitch = "";

    public bool HasStitch => !string.IsNullOrWhiteSpace(inkStitch);

    public void Activate()
    {
        if (HasStitch)
            RuntimeInk.RunStitch(inkStitch);
    }
}
