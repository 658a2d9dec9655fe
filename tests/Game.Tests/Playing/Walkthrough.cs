/*
 * Plays the story as a list of deeds, each done by a certain friend at a certain place. Step looks
 * a deed up in the story's own record, does it only if it is missing and then asserts that it is
 * there, which lets a walk begin half-way. Do, Use and With switch to the friend, collect items
 * from whoever carries them and walk from place to place before the hands act. Nothing is
 * remembered here: every decision reads the running game.
 */
using static Veskar.Tests.Friend;

namespace Veskar.Tests;

/// <summary>Solves the game from any state: it skips what has been done, and fetches friends and items from wherever they are.</summary>
public sealed class Walkthrough(Play play)
{
    /// <summary>The places lie in a row, each joined to the next by an exit.</summary>
    private static readonly string[] _places = ["Office", "Quay", "Lighthouse", "LampRoom"];

    private Hands Hands => play.Hands;

    public static int Act => RuntimeInk.GetVar<int>(KnownInkVar._act);

    /// <summary>
    /// The record is searched as text, so the name of a deed must not be part of another's name.
    /// </summary>
    public static bool Did(string deed) => RuntimeInk.GetVar<object>("deeds")!.ToString()!.Contains(deed);

    public void PlayAct1()
    {
        Step("askedKeeper", () => Do(Parlo, "Lighthouse", "Talk", "Keeper"));
        Step("fetchedLedger", () => Do(Tovia, "Office", "Pick", "Shelf"));
        Step("readLedger", () => With(Parlo, "Ledger").Examine("Ledger"));
        Step("wonKey", PersuadeKeeper);
        Step("unlockedDoor", () => Use(Parlo, "Lighthouse", "Key", "TowerDoor"));
        // Progress is judged by the act here, not by a deed: the work on the door is skipped if
        // the second act has already begun.
        if (Act == 1)
            Do(Grumm, "Lighthouse", "Work", "TowerDoor");
        Assert.True(Act == 2, $"The door is still shut. {play.Describe()}");
    }

    public void PlayAct2()
    {
        LightLamp();
        // Unlike the lamp's steps, hailing and the answer after it are not checked against the
        // record, so they run each time.
        HailFerry();
        Say("bell on your left");
    }

    /// <summary>Plays as each of the friends in turn.</summary>
    public void BeEverybody()
    {
        Step("askedKeeper", () => Do(Parlo, "Lighthouse", "Talk", "Keeper"));
        // The talk may leave a conversation open, and its last option is taken until none is left,
        // before anyone is switched.
        while (Play.IsChoosing)
            Hands.Choose(KickStarter.playerInput.activeConversation!.options.Count - 1);
        foreach (Friend friend in Enum.GetValues<Friend>().Where(friend => RuntimeInk.CheckPlayerEnabled((int)friend)))
            Be(friend);
    }

    /// <summary>Stops at the last choice.</summary>
    public void HailFerry() => Do(Parlo, "Quay", "Work", "Hailer");

    public void LightLamp()
    {
        // The order follows the items: the rope raises the cask, the can draws oil from it, and
        // the oil soaks the wick. The oil is needed once more to fill the lamp after the soaking.
        Step("readCard", () => Do(Tovia, "LampRoom", "Pick", "Card"));
        Step("tookCan", () => Do(Grumm, "Lighthouse", "Pick", "Can"));
        Step("tookRope", () => Do(Grumm, "Quay", "Pick", "Rope"));
        Step("raisedCask", () => Use(Grumm, "Quay", "Rope", "SunkCask"));
        Step("drewOil", () => Use(Grumm, "Quay", "Can", "Cask"));
        Step("plaitedWick", () => Do(Grumm, "Quay", "Work", "Nets"));
        Step("soakedWick", () => With(Grumm, "Wick", "Oil").Combine("Wick", "Oil"));
        Step("fittedWick", () => Use(Tovia, "LampRoom", "OiledWick", "Lamp"));
        Step("filledLamp", () => Use(Tovia, "LampRoom", "Oil", "Lamp"));
        Step("litLamp", () => Do(Tovia, "LampRoom", "Work", "Lamp"));
    }

    private void Step(string deed, System.Action doIt)
    {
        if (!Did(deed))
            doIt();
        // This also runs for a skipped deed, and it stops the walk at the deed that failed instead
        // of at a later one that depends on it.
        Assert.True(Did(deed), $"Not done: {deed}. {play.Describe()}");
    }

    private void PersuadeKeeper()
    {
        Do(Parlo, "Lighthouse", "Talk", "Keeper");
        Say("Nothing to report");
        Say("Think of the pages");
        Say("The same again");
    }

    private void Say(string words)
    {
        // Options are matched by part of the text stored under their line id, not by the label on
        // the screen. Without a conversation the index is -1, and the assertion below fails with
        // the missing words.
        int index = KickStarter.playerInput.activeConversation?.options.FindIndex(option => OriginalText(option).Contains(words))
            ?? -1;
        Assert.True(index >= 0, $"'{words}' is not on offer. {play.Describe()}");
        play.AssertChoicesLeaveFaceVisible(Parlo);
        Hands.Choose(index);
    }

    private static string OriginalText(ButtonDialog option) => KickStarter.speechManager.GetLine(option.lineID)?.text ?? "";

    private void Do(Friend friend, string place, string verb, string hotspot)
    {
        Be(friend);
        GoTo(place);
        Hands.Do(verb, hotspot);
    }

    private void Use(Friend friend, string place, string item, string hotspot)
    {
        // The item comes first, because fetching it can move friends to other places; only then is
        // the walk to the hotspot of use.
        With(friend, item);
        GoTo(place);
        Hands.Use(item, hotspot);
    }

    /// <summary>Plays as the friend, after the others have handed over these items.</summary>
    private Hands With(Friend friend, params string[] items)
    {
        foreach (string item in items)
        {
            // Somebody has to carry the item already: First throws if no friend does.
            Friend owner = Enum.GetValues<Friend>().First(candidate => Carries(candidate, item));
            if (owner == friend)
                continue;
            // While transfers with Tovia are disabled, Tovia walks to the Lighthouse before an
            // exchange that involves her. If Grumm holds the oil she needs, she goes there first,
            // and then Grumm hands it over.
            if (!RuntimeInk.CheckPlayerItemTransferEnabled((int)Tovia) && (owner == Tovia || friend == Tovia))
            {
                Be(Tovia);
                GoTo("Lighthouse");
            }
            Be(owner);
            Hands.HandOver(item, friend);
            Assert.True(Carries(friend, item), $"{item} did not reach {friend}. {play.Describe()}");
        }
        // A handover is made as the owner, so the friend has to be selected again at the end.
        Be(friend);
        return Hands;
    }

    private static bool Carries(Friend friend, string item) =>
        KickStarter.saveSystem.GetItemsFromPlayer((int)friend).InvItems.Exists(carried => carried?.label == item);

    private void Be(Friend friend)
    {
        if (Play.Player.ID != (int)friend)
            Hands.SwitchTo(friend);
        Assert.True(Play.Player.ID == (int)friend, $"Could not switch to {friend}. {play.Describe()}");
    }

    private void GoTo(string place)
    {
        while (Play.Place != place)
        {
            // Each round moves one place along the row. From Office (0) to LampRoom (3) the sign
            // is 1, so the next place is Quay and the exit is ToQuay; on the way back the sign is
            // -1.
            int here = _places.IndexOf(Play.Place);
            string next = _places[here + Math.Sign(_places.IndexOf(place) - here)];
            Hands.Do("Exit", $"To{next}");
            Assert.True(Play.Place == next, $"Did not get to {next}. {play.Describe()}");
        }
    }
}
