/*
 * Checks that no character still asks for something that the player has already done. Open builds
 * a story whose variables stand just after a given deed, with stubs for the functions that the
 * game would supply. Read then collects the lines of one section, and the test searches them for
 * the outdated phrase.
 */
using Ink;

namespace Veskar.Tests;

/// <summary>Reads sections of the shipped story without the game around it.</summary>
public class StoryLineTests
{
    /// <summary>
    /// The order matters: Open takes all deeds up to the given one as done, so a new deed belongs
    /// at its place in the story.
    /// </summary>
    private static readonly string[] _deeds =
    [
        "askedKeeper",
        "fetchedLedger",
        "readLedger",
        "wonKey",
        "unlockedDoor",
        "readCard",
        "tookRope",
        "tookCan",
        "raisedCask",
        "drewOil",
        "plaitedWick",
        "soakedWick",
        "fittedWick",
        "filledLamp",
        "litLamp",
    ];

    /// <param name="lastDeed">It and all deeds before it are done.</param>
    [Theory]
    [InlineData("wonKey", "Tovia", "", "Lighthouse.Keeper_Talk_Tovia", "the clerk who must do the talking")]
    [InlineData("wonKey", "Parlo", "Key", "Lighthouse.TowerDoor_Work", "Ottla has the key")]
    [InlineData("readCard", "Tovia", "Card", "Lighthouse.Keeper_Talk_Tovia", "on the card by the lamp")]
    [InlineData("tookRope", "Grumm", "Rope", "Quay.SunkCask_Pick_Grumm", "I want a rope")]
    [InlineData("raisedCask", "Parlo", "Can", "Quay.Cask_Work", "up in the yard")]
    [InlineData("raisedCask", "Parlo", "", "Objective_FetchOil", "The tide returns")]
    [InlineData("readCard", "Parlo", "", "Objective_LightLamp", "Keepers write things down")]
    [InlineData("fittedWick", "Parlo", "", "Objective_LightLamp", "the wick and the oil")]
    [InlineData("drewOil", "Tovia", "Oil", "Lighthouse.Keeper_Oil", "Give it to Tovia")]
    [InlineData("drewOil", "Tovia", "Oil", "Quay.Cask_Can", "Tovia will want this")]
    [InlineData("soakedWick", "Tovia", "Oil", "LampRoom.Lamp_Oil", "to soak it")]
    [InlineData("soakedWick", "Tovia", "Oil", "Examine_Oil", "soak a wick")]
    [InlineData("fetchedLedger", "Parlo", "Ledger", "Friends.parloAnswers", "Once that ledger is in my hands")]
    [InlineData("unlockedDoor", "Grumm", "", "Friends.grummAnswers", "Once that door's unlocked")]
    [InlineData("tookRope", "Grumm", "Rope", "Friends.grummAnswers", "Give me a rope")]
    [InlineData("fittedWick", "Tovia", "", "Friends.toviaAnswers", "A soaked wick")]
    public void Nobody_asks_for_what_has_been_done(
        string lastDeed,
        string friend,
        string carried,
        string section,
        string outdated
    )
    {
        // All three reads use the same story, so what the first one changes is there for the next.
        Story story = Open(lastDeed, friend, carried);
        // The first attempt may only name the problem.
        string[] said = [.. Read(story, section), .. Read(story, section), .. Read(story, section)];
        // Without any spoken line the check below would pass on nothing, so at least one must have
        // been read.
        Assert.Contains(said, line => line.Contains(": "));
        Assert.DoesNotContain(said, line => line.Contains(outdated));
    }

    private static Story Open(string lastDeed, string friend, string carried)
    {
        Story story = new(File.ReadAllText(Path.Combine(Play.ShippedContent, "Stories", "Main.json")));
        // Answers 1 only for the one item and the one friend of the test case. Items have an
        // underscore before their name in the story.
        story.Bind("playerHasItem", args => args[1]!.ToString() == friend && args[0]!.ToString() == $"_{carried}" ? 1 : 0);
        story.Bind("getPlayerSceneId", _ => 0); // The other friends are elsewhere.
        // For wonKey, at index 3, this takes the first four deeds.
        string[] done = _deeds[..(_deeds.IndexOf(lastDeed) + 1)];
        story["deeds"] = story.ListOf(done);
        story["joined"] = story.ListOf("_Parlo", "_Grumm", "_Tovia");
        story["current"] = story.ListOf($"_{friend}");
        story["me"] = friend;
        // The second act begins with readCard: after unlockedDoor the act is still 1, and after
        // tookRope it is 2.
        story["_act"] = done.Contains("readCard") ? 2 : 1;
        return story;
    }

    private static List<string> Read(Story story, string section)
    {
        // The gateway's first line is run and dropped. The section is then entered without
        // resetting the call stack, so what the gateway left there is still in place when the
        // section returns.
        story.GoTo("Shared.tunnel_gateway");
        story.Continue();
        story.GoTo(section, resetCallStack: false);
        List<string> lines = [];
        // Stops at the end or at the first choice, since none is made here. Lines behind a choice
        // are therefore not read.
        while (story.CanContinue)
            lines.Add(story.Continue().Trim());
        return lines;
    }
}
