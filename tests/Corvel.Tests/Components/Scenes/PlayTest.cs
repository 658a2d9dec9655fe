/*
 * Opens a StoryRun on the "Play" story and gives derived tests one call for each deed of the
 * player. These calls go through Act, which performs the deed and lets frames pass until IsAtRest
 * holds or the story offers a choice. LoadFrom, Outcome and RecordedCommands serve to compare a
 * loaded game with one played straight through.
 */
namespace Corvel.Tests;

/// <summary>Plays a small game in which every kind of interaction has a section.</summary>
public abstract class PlayTest : IDisposable
{
    /// <summary>
    /// These are cursor icon ids of the game and come back in the notes, as in "_onPreHotspotIcon
    /// 2" for Use.
    /// </summary>
    protected const int Look = 0;
    protected const int Pick = 1;
    protected const int Use = 2;
    protected const int Talk = 3;
    protected const int Exit = 4;

    /// <summary>
    /// xUnit creates an instance for each test case, so each case plays in a run of its own.
    /// </summary>
    protected PlayTest(Action<GameSettings>? configure = null) => Run = StoryRun.Open("Play", configure: configure);

    protected StoryRun Run { get; private set; }

    /// <summary>A short game, one step for each thing that the player does.</summary>
    protected System.Action[] Steps =>
        [
            () => UseIcon("Well", Pick),
            () => Examine("Key"),
            () => Combine("Rope", "Key"),
            () => TalkToKeeper(choice: 0),
            () => UseItem("Keeper", "Rope"),
            () => StepOn("Tripwire"),
            () => UseIcon("Gate", Exit),
            () => UseIcon("Stairs", Exit),
            () => Act(() => RuntimeMenu.SwitchToPlayer(2)),
            () => Act(() => RuntimeHotspotInteraction.TransferItemToPlayer(SettingsResolver.GetPlayerByName("Bo"), Item("Rope"))),
            () => TalkToKeeper(choice: 0),
            () => UseItem("Door", "Key"),
        ];

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static Hotspot Spot(string name) => Find.Component<Hotspot>(name);

    protected static InvItem Item(string label) => KickStarter.inventoryManager.GetItem(label)!;

    /// <summary>
    /// The old run is closed before the new one opens. The settings given to the constructor are
    /// not applied again.
    /// </summary>
    protected void StartAgain()
    {
        Run.Dispose();
        Run = StoryRun.Open("Play");
    }

    protected void UseIcon(string hotspot, int icon) => Act(() => Spot(hotspot).RunUseInteraction(icon));

    protected void UseItem(string hotspot, string item) =>
        Act(() =>
        {
            // The item has to be in hand before the hotspot is used.
            KickStarter.runtimeInventory.SelectItemByID(Item(item).id, SelectItemMode.Use);
            Spot(hotspot).RunInventoryInteraction(Item(item));
        });

    protected void Examine(string item) => Act(() => RuntimeHotspotInteraction.ExamineItem(Item(item)));

    protected void Combine(string item, string other) => Act(() => Item(item).CombineWithItem(Item(other)));

    protected void StepOn(string trigger) => Act(() => Run.Player.Teleport(Find.GameObject(trigger).Transform.Position));

    /// <summary>Does something, and waits for the walk and the sections that follow.</summary>
    protected void Act(System.Action action)
    {
        action();
        // A section may start a frame after the deed. Without these frames the game could still
        // look at rest and the wait would end at once.
        Run.Frames(2);
        // An open choice also ends the wait, since the story can't rest until someone chooses.
        Run.Until(() => Run.Choices.Length > 0 || IsAtRest(), atMostSeconds: 30);
        Run.Frames(2);
    }

    protected void LoadFrom(int slot)
    {
        // Clears the notes so that an earlier "_onGameLoaded" can't end the wait below.
        RuntimeInk.SetVar("notes", "");
        Assert.True(SaveSystem.LoadGame(slot));
        Run.Until(() => Run.Notes is [.., "_onGameLoaded"], atMostSeconds: 30);
        Act(() => { });
    }

    /// <summary>All that the story and the player can tell apart, except where the player stands.</summary>
    protected string[] Outcome() =>
        [
            .. Run.Notes.Where(note => note != "_onGameLoaded" && !note.StartsWith("_onSeedRandom", StringComparison.Ordinal)),
            $"{Run.Player.Name} in {SettingsResolver.CurrentSceneName}",
            .. KickStarter.runtimeInventory.localItems.Select(item => item.label),
            .. RuntimeGameState.SceneHotspots.Select(hotspot => $"{hotspot.Name} {hotspot.IsOn()}").Order(),
            JsonUtils.Serialize(RuntimeGameState.ExtendedSaveState, JsonUtils.Usage.ExtendedSaveState),
        ];

    protected static string[] RecordedCommands() =>
        [.. RuntimeAutomation.GetActionLog().Split(Environment.NewLine).Where(line => line.StartsWith('$'))];

    /// <summary>
    /// The last condition covers the walk to a hotspot, during which no section is running yet.
    /// </summary>
    private static bool IsAtRest() =>
        !RuntimeGameState.IsRunningInk
        && RuntimeGameState.ScenePhase == ScenePhase.Playable
        && KickStarter.stateHandler.IsInGameplay()
        && KickStarter.playerInteraction.GetHotspotMovingTo() is null;

    private void TalkToKeeper(int choice)
    {
        // Returns as soon as the Keeper's choices are open, so that the next Act can pick one.
        UseIcon("Keeper", Talk);
        Act(() => Run.Choose(choice));
    }
}
