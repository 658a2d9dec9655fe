using Corvel;

namespace Veskar;

/// <summary>Plays a player's interaction animation. The story waits only until the hand has arrived, and then changes the world.</summary>
public abstract class InteractBaseCommand : PlayerTimelineCommand, IItemCommand
{
    private const float ReachSeconds = 0.5f;
    private const float GrummReachSeconds = 0.6f;

    /// <summary>The items that the line names; filled only in a design-time check.</summary>
    public List<InvItem> Items { get; } = [];

    protected void BindInteraction()
    {
        BindPlayerTimeline("Interact");
        if (!isAsync)
            overrideWaitTime = CustomGameLogic.IsGrumm(player) ? GrummReachSeconds : ReachSeconds;
    }

    protected InvItem NextListedItem()
    {
        InvItem item = NextItem();
        if (!App.IsPlaying)
            Items.Add(item);
        return item;
    }
}
