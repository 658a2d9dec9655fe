/*
 * Plants known mistakes in a copy of the guide's content, runs ContentCheck on it and compares the
 * messages with those that an author should read. Most mistakes stand in one table and are planted
 * together, so a single run covers them all. Mistakes that close a place or stop the game would
 * hide others, so each of them gets a run of its own. Every test works in its own temporary
 * folder: it fills the folder first, then changes files through Edit, then runs the check, and
 * Dispose removes the folder.
 */
using System.Text.RegularExpressions;

namespace Veskar.Tests;

public sealed partial class ContentCheckTests : IDisposable
{
    /// <summary>
    /// Two rows of the table share this message. They make the same change in the story and in
    /// Managers/Speech, so that the two texts still match and the variable is the only thing wrong.
    /// The expected messages form a set, in which this one counts once.
    /// </summary>
    private const string VariableInTranslation =
        "Hints.ink \"Miren: I never do, {me}.\": translations show the variable's name in its braces; write a line for each value";

    /// <summary>
    /// xUnit creates an instance of the class for each test case, so each case has a folder to
    /// itself and no edit reaches another case.
    /// </summary>
    private readonly string _content = Directory.CreateTempSubdirectory("mistakes").FullName;

    /// <summary>A file, a text in it, what an author writes in its place, and what the check says to that, without line numbers.</summary>
    private static readonly (string File, string Old, string New, string Message)[] _mistakes =
    [
        (
            "GameSettings.json",
            "\"IsQuitButtonVisible\"",
            "\"IsQuitButonVisible\"",
            "GameSettings.json: there is no setting IsQuitButonVisible; correct its name"
        ),
        (
            "GameSettings.json",
            "\"Key\": \"Help_PS\"",
            "\"Key\": \"Help_SP\"",
            "GameSettings.json: SystemTranslations lacks the text Help_PS"
        ),
        (
            "GameSettings.json",
            "Still to be done tonight",
            "To do",
            "The system text \"Journal_Header\" has no row with its text in Translations.csv"
        ),
        (
            "Managers/Menu.asset.json",
            "Ask the gull for a hint",
            "Ask for a hint",
            "Pause.HintButton has no row with its text in Translations.csv"
        ),
        (
            "Stories/Metadata.json",
            "\"_onGameLoaded\"",
            "\"_onGameLoad\"",
            "The story lacks _onGameLoaded, which the game runs by itself: add it, if only with \"->->\""
        ),
        (
            "Templates/ExtendedPersistentLogic.template.json",
            "\"Lists/_RestartDevGame\",",
            "",
            "Templates/ExtendedPersistentLogic lacks Lists/_RestartDevGame in \"actionLists\""
        ),
        (
            "Timelines/Office/ClimbShelf.timeline.json",
            "Office/shelf-sways",
            "Office/shelf-sway",
            "The timeline ClimbShelf plays the clip \"Timelines/Office/shelf-sway\", which does not exist: correct its name"
        ),
        (
            "Managers/Inventory.asset.json",
            "\"id\": 3, ",
            "\"id\": 2, ",
            "Managers/Inventory: Card and Rope have the same id 2; each item needs its own"
        ),
        (
            "Templates/ExtendedPersistentLogic.template.json",
            ", \"Art/Interface/flag-french\"",
            "",
            "The language Français cannot be chosen: add its flag to \"flags\" in Templates/ExtendedPersistentLogic"
        ),
        (
            "Stories/Hints.ink",
            "-> Objective_HailFerry ->",
            "",
            "No hint is offered for the objective HailFerry: add a choice that leads to Objective_HailFerry"
        ),
        ("Stories/Hints.ink", "I never do.", "I never do, {me}.", VariableInTranslation),
        ("Managers/Speech.asset.json", "I never do.", "I never do, {me}.", VariableInTranslation),
        (
            "Managers/Speech.asset.json",
            "Attendre qu’il",
            "Attendre qu'il",
            "Quay.ink \"Parlo: Wait for it to come back on.\": translated choices are shown as written; use ’ and curly quotation marks"
        ),
        (
            "Stories/Metadata.json",
            "\"StoriesHash\": \"",
            "\"StoriesHash\": \"0",
            "The story is a draft, or its sources have changed since they were compiled: run ./stories"
        ),
        (
            "Stories/Main.json",
            "\"hasInGameSaves\"",
            "\"hasInGameSave\"",
            "The game logs: TitleScreen: The story calls the external function \"hasInGameSave\", which the game does not have: correct its name"
        ),
        (
            "Stories/Metadata.json",
            "\"Clock_Look\"",
            "\"Clock_Look\", \"DeskWork\"",
            "No hotspot runs the section Office.DeskWork: name it Desk_Work"
        ),
        (
            "Stories/Metadata.json",
            "\"Clock_Look\"",
            "\"Clock_Look\", \"Tür_Look\"",
            "The game logs: Office: The section \"Office.Tür_Look\" answers no interaction: Unable to locate object named \"Tür\"."
        ),
        (
            "Stories/Metadata.json",
            "\"Shelf_Look\"",
            "\"Shelf_look\"",
            "No hotspot runs the section Office.Shelf_look: name it Shelf_Look"
        ),
        (
            "Stories/Metadata.json",
            "\"Objective_HailFerry\"\n",
            "\"Objective_HailFerry\", \"Bell_Look\"\n",
            "The section Bell_Look follows no naming convention: if it belongs to a place, it begins with one \"=\""
        ),
        (
            "Scenes/Office.scene.json",
            "\"constantID\": 4032",
            "\"constantID\": 2104",
            "\"Gloom\" in Scenes/Quay.scene.json has the constantID 2104 of \"Evening\" in Scenes/Office.scene.json: give it a free one"
        ),
        (
            "Scenes/Office.scene.json",
            "{ \"name\": \"Markers\",",
            "{ \"name\": \"From_Quay_Tovia\", \"components\": [ { \"type\": \"Marker\" } ] }, { \"name\": \"Markers\",",
            "Office has several objects named \"From_Quay_Tovia\""
        ),
        (
            "Scenes/Office.scene.json",
            "\"size\": [1.4, 1.7]",
            "\"size\": [1.4, 1.7], \"enabled\": false",
            "The hotspot Office.Notice cannot be clicked: give it an enabled collider, such as a BoxCollider2D"
        ),
        (
            "Scenes/Office.scene.json",
            "{ \"name\": \"ClimbShelf\",",
            "{ \"name\": \"Curtain\", \"position\": [-2, 2.2, -1], \"components\": [ { \"type\": \"BoxCollider2D\" } ] }, { \"name\": \"ClimbShelf\",",
            "The hotspot Office.Clock cannot be clicked: the collider of \"Curtain\" lies in front; put that object on the layer \"Ignore Raycast\""
        ),
        (
            "Scenes/Office.scene.json",
            "\"template\": \"Templates/Hotspot\", \"name\": \"Stove\"",
            "\"name\": \"Stove\"",
            "The hotspot Office.Stove does not run the story's sections: give it \"template\": \"Templates/Hotspot\""
        ),
        (
            "Scenes/LampRoom.scene.json",
            "\"hotspotName\": \"Card\"",
            "\"hotspotName\": \"Card\", \"walkToMarker\": null",
            "The hotspot LampRoom.Card has no walkToMarker, so nobody knows where to stand: add a Marker and name it there"
        ),
        (
            "Scenes/LampRoom.scene.json",
            "\"position\": [-1.65, -4.6, 0]",
            "\"position\": [0, 0, 0]",
            "The hotspot LampRoom.Window sends the player off the ground: move its marker \"Stand here\" there"
        ),
        (
            "Scenes/LampRoom.scene.json",
            "\"position\": [-3.4, -4.15, 0]",
            "\"position\": [-3.4, 4.15, 0]",
            "The start LampRoom.Top of the stair lies outside the ground: move it there"
        ),
        (
            "Scenes/LampRoom.scene.json",
            "[1.9, -2.95], [6.4, -3.35], [6.4, -5.1]",
            "[1.9, -2.95], [6.4, -5.1], [6.4, -3.35]",
            "The ground LampRoom.Walkable crosses itself after <1.9, -2.95>: list its corners in their order around it"
        ),
        (
            "Scenes/LampRoom.scene.json",
            ", { \"type\": \"RememberVisibility\", \"constantID\": 5030 }",
            "",
            "LampRoom.ink \"$hide(DarkRoom)\": a saved game forgets this, because \"DarkRoom\" has no RememberVisibility"
        ),
        (
            "Stories/LampRoom.ink",
            "{ entered == 1:\n    Tovia: Hello, lamp. It's me. I'm allowed. #id 1601\n}",
            "/* Once:\nTovia: Hello, lamp.\n*/\n{ entered == 1: Tovia: Hello, lamp. It's me. I'm allowed. #id 1601 | $hide(Lmap) }",
            "LampRoom.ink \"$hide(Lmap)\": Game object \"Lmap\" not found in scene \"LampRoom\" - verify spelling and that there is only one game object with this name"
        ),
        (
            "Stories/LampRoom.ink",
            "~ deeds += readCard",
            "~ deeds += readCard\n$item(_Ledger, add, Grumm)",
            "LampRoom.ink \"$item(_Ledger, add, Grumm)\": Item \"Ledger\" is not configured to be owned by player \"Grumm\". The story names the owners: \"// @owners _Ledger: Grumm\""
        ),
        (
            "Stories/LampRoom.ink",
            "$hide(CardGlint)",
            "$hide(CardGlint)\n$nextScene(Quay)",
            "LampRoom.ink \"$nextScene(Quay)\": Scene \"Quay\" not recognized - the story calls it \"_Quay\""
        ),
        (
            "Stories/Metadata.json",
            "\"Name\": \"Lighthouse\"",
            "\"Name\": \"Lighthose\"",
            "The story has no knot for the scene \"Lighthouse\": begin its sections with \"=== Lighthouse ===\""
        ),
        (
            "Timelines/Quay/LampDies.timeline.json",
            "Sounds/Effects/LampOut",
            "Sounds/Effects/LampOt",
            "The timeline LampDies plays the sound \"Sounds/Effects/LampOt\", which does not exist: correct its name"
        ),
        (
            "Sounds/Effects/Horn.ogg",
            "OggS",
            "Oggs",
            "The game logs: Sounds/Effects/Horn.ogg: the file is damaged: this is no Ogg file"
        ),
    ];

    /// <summary>
    /// Takes the line number out of a message that begins with a plain file name:
    /// "GameSettings.json:7: there is no setting" becomes "GameSettings.json: there is no setting".
    /// The lookbehind accepts only word characters around one dot at the very start, so a message
    /// that begins with a path such as "Scenes/LampRoom.scene.json" or with a sentence stays as it
    /// is. The table can thus do without line numbers, which would change with each edit of the
    /// content.
    /// </summary>
    [GeneratedRegex(@"(?<=^\w+\.\w+):\d+")]
    private static partial Regex LineNumber { get; }

    /// <summary>
    /// All rows are planted in one copy before the check runs, so they must not get in each other's
    /// way. A mistake in the lists of players or scenes does not belong in the table: DataCheck
    /// would then forbid visiting places, and all messages about objects in places would be
    /// missing. Such a mistake needs a test of its own, like those below.
    /// </summary>
    [Fact]
    public void Each_mistake_is_reported_with_its_place_and_the_remedy()
    {
        AuthorsGuide.CopyContent(_content);
        // Rows are applied in the table's order, and a row sees what earlier rows have written.
        // "Clock_Look" is extended twice, for example: the first row puts "DeskWork" behind it,
        // the second puts "Tür_Look" between the two. A row must therefore leave in place whatever
        // text a later row looks for.
        foreach ((string name, string old, string @new, _) in _mistakes)
            Edit(name, old, @new);

        // The set starts as the expected messages. The symmetric difference then takes out each
        // one that was found and adds each found one that was not expected, so it ends empty only
        // if both sides agree. The order of the messages and repeated messages make no difference.
        HashSet<string> unexpected = [.. _mistakes.Select(mistake => mistake.Message)];
        unexpected.SymmetricExceptWith(new ContentCheck(_content).Run().Select(found => LineNumber.Replace(found, "", 1)));
        // The text lists both kinds together. A message that stands in the table was missed; any
        // other was found without a cause.
        Assert.True(unexpected.Count == 0, $"Either missed or found without a cause:\n{string.Join('\n', unexpected)}");
    }

    /// <summary>
    /// Each row breaks the content so badly that a place cannot open or the game cannot start. In
    /// the scene files the colon after "objects" is dropped, which makes the JSON unreadable.
    /// ConstantIdCheck skips a file that it cannot parse, so it adds no second message about it.
    /// </summary>
    [Theory]
    [InlineData("Scenes/LampRoom.scene.json", "\"objects\": [", "\"objects\" [", "Scenes/LampRoom.scene.json: line 1")]
    // The friend who alone may enter the lamp room stands in this place.
    [InlineData("Scenes/Lighthouse.scene.json", "\"objects\": [", "\"objects\" [", "Scenes/Lighthouse.scene.json: line 1")]
    // A new game begins in this one.
    [InlineData("Scenes/Office.scene.json", "\"objects\": [", "\"objects\" [", "Scenes/Office.scene.json: line 1")]
    [InlineData("GameSettings.json", "\"DefaultPlayer\": \"Parlo\"", "\"DefaultPlayer\": \"Palro\"", "player named \"Palro\"")]
    [InlineData("game.json", "\"Scenes/TitleScreen\", ", "", "The scene \"TitleScreen\" cannot be opened")]
    public void A_mistake_that_closes_a_place_or_the_game_is_reported_without_what_follows_from_it(
        string name,
        string old,
        string @new,
        string message
    )
    {
        AuthorsGuide.CopyContent(_content);
        Edit(name, old, @new);
        Assert.Contains(message, Assert.Single(new ContentCheck(_content).Run()));
    }

    [Fact]
    public void A_place_without_entrance_markers_is_told_only_which_ones_it_lacks()
    {
        AuthorsGuide.CopyContent(_content);
        // Edit replaces every occurrence, so this one call renames the entrance markers of all the
        // players.
        Edit("Scenes/Office.scene.json", "\"From_Quay_", "\"Entrance_");
        // Splitting leaves the player's name as the last piece: "Office has no marker
        // From_Quay_Parlo" gives "Parlo". A message of another kind does not contain the
        // separator, stays whole and makes the comparison fail, so the test also proves that
        // nothing else is reported. The order of the names counts.
        Assert.Equal(
            ["Parlo", "Grumm", "Tovia"],
            new ContentCheck(_content).Run().Select(found => found.Split("Office has no marker From_Quay_")[^1])
        );
    }

    /// <summary>
    /// What objects remember is normally stored when the player leaves a place, and nobody leaves
    /// the last one. This test fails if ContentCheck no longer stores the open places after its
    /// last visit.
    /// </summary>
    [Fact]
    public void The_place_that_is_visited_last_is_checked_for_what_it_remembers()
    {
        string game = Path.Combine(_content, "game");
        AuthorsGuide.MakeGame("game/Content/NEW-GAME.md", "../shed", game, "NewGame.json");
        // This collider's text marks the spot where a RememberHotspot without a constantID is put
        // into the same list of components. Other messages about the new game are allowed, since
        // only this one is looked for.
        const string Door = "{ \"type\": \"BoxCollider2D\", \"size\": [0.9, 1.6] }";
        Edit("game/Scenes/Yard.scene.json", Door, Door + ", { \"type\": \"RememberHotspot\" }");
        Assert.Contains(new ContentCheck(game).Run(), found => found.Contains("give its RememberHotspot a \"constantID\""));
    }

    /// <summary>
    /// xUnit calls this after each case, whether it passed or failed.
    /// </summary>
    public void Dispose() => Directory.Delete(_content, recursive: true);

    /// <summary>
    /// Replaces every occurrence of a text in a file below the temporary folder, so the old text
    /// has to be long enough to hit only what is meant. A text that ends in "\n" matches only where
    /// the line ends in a plain line feed. The file is read and written as UTF-8, which does not
    /// preserve other bytes; for Horn.ogg this does not matter, as it is meant to be damaged.
    /// </summary>
    private void Edit(string name, string old, string @new)
    {
        string file = Path.Combine(_content, name);
        string text = File.ReadAllText(file);
        // Without this, a row whose text has gone from the content would change nothing, and the
        // test would blame the check for missing a mistake that was never planted.
        Assert.Contains(old, text);
        File.WriteAllText(file, text.Replace(old, @new));
    }
}
