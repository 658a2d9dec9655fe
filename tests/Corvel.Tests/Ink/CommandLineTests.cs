/*
 * Checks how a line of text becomes a command and how the typed readers of a command take its
 * parameters. Cases for readers go through Read, which registers a Probe under the keyword "nop",
 * parses a "$nop(...)" line and binds it; the probe's BindInk then calls the reader chosen by name
 * from _readers. What comes back is either the value as text or the message of the InkException,
 * so one table can hold good and bad input alike. Splitting, speech and declarations are tested on
 * their parsers directly. An open run supplies the scene, players and assets that names are looked
 * up in.
 */
namespace Corvel.Tests;

public sealed class CommandLineTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for every case, so each case has a run of its own
    /// and changes to it do not reach the next.
    /// </summary>
    private readonly StoryRun _run = StoryRun.Open("Lines");

    /// <summary>Readers by name, each giving its result as text.</summary>
    private static readonly Dictionary<string, Func<InkToken, object?>> _readers = new()
    {
        ["int"] = line => line.NextInt(),
        ["float"] = line => line.NextFloat(),
        ["optional int, string"] = line => $"{line.NextInt(false)}|{line.NextString()}",
        ["on/off, async"] = line => $"{line.NextOnOff()}|{line.NextAsync()}",
        ["enum"] = line => line.NextEnum<ScenePhase>(),
        ["range"] = line => line.NextStringInRange(["a"], throwOnFail: false),
        ["url"] = line => line.NextUrl(),
        ["scene"] = line => line.NextSceneName(isInkVar: true),
        ["state"] = line => line.NextGameState(),
        ["music"] = line => line.NextMusicTrack().ID,
        ["sound"] = line => line.NextAudioClipAsset().Name,
        ["list"] = line => line.NextActionListAsset().Name,
        ["icon"] = line => line.NextCursorIcon().id,
        ["item"] = line => line.NextItem().id,
        ["document"] = line => line.NextDocument().ID,
        ["objective"] = line => line.NextObjective().ID,
        ["object"] = line => line.NextGameObject()?.Name,
        ["marker"] = line => line.NextComponent<Marker>()?.Name,
        ["character"] = line => line.NextCharacter()?.PlayerId,
        ["player"] = line => line.NextPlayer()?.Name,
        ["player data"] = line => line.NextPlayerData().Name,
        ["constant id"] = line => line.NextConstantId<Hotspot>().ConstantId,
    };

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Blanks around a bare parameter are trimmed, while quotes keep blanks, commas and brackets:
    /// "$log(" a, b ", c)" has two parameters, the first still with its outer blanks. Nothing but
    /// blanks between the brackets means no parameters, yet a lone comma means two empty ones.
    /// Inner brackets stay in the text, as in f(x), and text after the closing bracket is dropped.
    /// An await line yields only "&lt;&lt;" here, without parameters.
    /// </summary>
    [Theory]
    [InlineData("$ log ( p , door ) trailing", "log", "p", "door")]
    [InlineData("$log(\" a, b \", c)", "log", " a, b ", "c")]
    [InlineData("$log(   )", "log")]
    [InlineData("$log(,)", "log", "", "")]
    [InlineData("$log(f(x))", "log", "f(x)")]
    [InlineData("$log(\"One (small) $5\")", "log", "One (small) $5")]
    [InlineData("$log(a, b\", c)", "log", "a, b\"", "c")]
    [InlineData(" << phase Playable\n", "<<")]
    public void A_line_is_split_into_keyword_and_parameters(string line, string keyword, params string[] parameters)
    {
        InkCommand command = InkCommand.Parse(line, null);
        Assert.Equal(keyword, command.tokenName);
        Assert.Equal(parameters, command.parameters);
    }

    /// <summary>
    /// Readers take parameters from left to right, and whatever is left over is an error: "1, 2"
    /// read as an int uses 1 and reports "2". An optional reader that finds no match leaves the
    /// parameter for the next one, so "abc" gives no int and then the string, "|abc". Names lose a
    /// leading underscore and have the others turned into spaces, which is why _Lamp_Room is
    /// reported as "Lamp Room".
    /// </summary>
    [Theory]
    [InlineData("int", "3.0", "3")]
    [InlineData("int", "3.5", "\"3.5\" is not an int")]
    [InlineData("int", "", "No Int32 param passed")]
    [InlineData("int", "1, 2", "Unused parameter: \"2\"")]
    [InlineData("float", "\"1,5\"", "\"1,5\" is not a float")]
    [InlineData("optional int, string", "abc", "|abc")]
    [InlineData("on/off, async", "ON, Async", "True|True")]
    [InlineData("on/off, async", "off, later", "Unused parameter: \"later\"")]
    [InlineData("on/off, async", "up", "Invalid on/off param: \"up\"")]
    [InlineData("enum", "playable", "Playable")]
    [InlineData("enum", "9", "\"9\" is not a valid ScenePhase")]
    [InlineData("range", "b", "String \"b\" not found in range")]
    [InlineData("url", "[@survey-url]", "https://example.org/survey")]
    [InlineData("url", "file:///etc", "Invalid URL \"file:///etc\"")]
    [InlineData("scene", "_Cellar", "Cellar")]
    [InlineData("scene", "_Lamp_Room", "Scene \"Lamp Room\" not recognized - make sure it's defined in GameSettings")]
    [InlineData("state", "clearConsole", "\"clearConsole\" is not a recognized state")]
    [InlineData("music", "Theme", "2")]
    [InlineData(
        "sound",
        "Gong",
        "Audio clip \"Gong\" not found. Correct the name, or add the file to \"sounds\" in Templates/ExtendedPersistentLogic"
    )]
    [InlineData("list", "_CameraShake", "_CameraShake")]
    [InlineData("list", "Lists/_SituationEnd", "_SituationEnd")]
    [InlineData("icon", "talk about", "3")]
    [InlineData("item", "_Oil_Can", "2")]
    [InlineData("document", "Journal", "1")]
    [InlineData("objective", "OpenDoor", "No objective found matching string \"OpenDoor\"")]
    [InlineData("object", "p", "Ann")]
    [InlineData("object", "@Bo", "Bo")]
    [InlineData("object", "Cy", "Player \"Cy\" not found in scene \"Yard\"")]
    [InlineData("object", "Yard.Door", "Door")]
    [InlineData("object", "Cellar.Door", "\"Cellar.Door\" references an object in another scene")]
    [InlineData("object", "Attic.Door", "\"Attic.Door\" references an unrecognized scene (\"Attic\")")]
    [InlineData("object", "1.5", "1.5")]
    [InlineData("object", "[null]", "")]
    [InlineData("marker", "prefab:p:RightMarker", "RightMarker")]
    [InlineData("marker", "prefab:Door:Bell", "No game object \"Bell\" with a component of type Marker found in prefab \"Door\"")]
    [InlineData("character", "Bo", "2")]
    [InlineData("character", "Keeper", "-1")]
    [InlineData("player", "Keeper", "No player found based on text \"Keeper\"")]
    [InlineData("player data", "cY", "Cy")]
    [InlineData("constant id", "Cellar:Hatch:7", "7")]
    [InlineData("constant id", "Cellar:Hatch:x", "Constant Id \"x\" not recognized")]
    public void A_reader_gives_its_value_or_says_what_is_wrong(string reader, string parameters, string expected) =>
        Assert.Equal(expected, Read(reader, parameters, null));

    /// <summary>
    /// A knot that bears a scene's name ties its lines to that scene, so Cellar.Door is refused in
    /// Yard. The knot Shared belongs to no one scene: there the qualified name passes and yields
    /// null, shown as empty text, while the bare name Door is refused.
    /// </summary>
    [Theory]
    [InlineData("Yard", "int", "{count}", "-1")]
    [InlineData("Yard", "on/off, async", "{state}", "Missing on/off param")]
    [InlineData("Yard", "object", "Cellar.Door", "\"Cellar.Door\" references an object in another scene")]
    [InlineData("Shared", "object", "Cellar.Door", "")]
    [InlineData("Shared", "object", "Door", "Must qualify scene reference with a scene inside knot \"Shared\"")]
    [InlineData("Yard", "constant id", "Yard:Door:42", "42")]
    [InlineData(
        "Yard",
        "constant id",
        "Yard:Door:7",
        "Constant Id 7 does not match the one found on \"Door\" (42) in scene \"Yard\""
    )]
    public void Outside_play_a_line_is_checked_against_its_knot(string knot, string reader, string parameters, string expected)
    {
        // The run was opened by the field initializer before this point, so only the reading below
        // happens outside play.
        App.IsPlaying = false;
        Assert.Equal(expected, Read(reader, parameters, new InkProcessingInfo("Yard.ink", 1, null, knot, null)));
    }

    /// <summary>
    /// Dashes, "else:" and a leading "@" are stripped before the speech is returned. A null stands
    /// for a line that is no speech, such as a command, a divert, a logic line or a labelled
    /// gather.
    /// </summary>
    [Theory]
    [InlineData("Ann: Hello", "Ann: Hello")]
    [InlineData("- - Hello", "Hello")]
    [InlineData("- else: Ann: Hello", "Ann: Hello")]
    [InlineData("- @Ann: Hello", "Ann: Hello")]
    [InlineData("- 2: $nop()", null)]
    [InlineData("- (again) Hello", null)]
    [InlineData("-> DONE", null)]
    [InlineData("~ count++", null)]
    public void Speech_is_recognised_in_the_source(string line, string? speech) =>
        Assert.Equal(speech, InkSpeech.IsMatch(line) ? InkSpeech.GetEmbeddedSpeechPart(line) : null);

    [Fact]
    public void A_declaration_loses_only_its_leading_keyword_and_is_checked_in_its_own_scene()
    {
        // The name itself begins with the letters of the keyword, so removing "LIST" more than
        // once would leave "ENERS". The brackets and the blanks around "=" go as well, giving
        // "green=4".
        InkListVar list = InkListVar.Parse("LIST LISTENERS = (red, green = 4)", null);
        Assert.Equal(["LISTENERS", "red", "green=4"], [list.name, .. list.values]);

        App.IsPlaying = false;
        // The same declaration is parsed for two knots, so that only the place can make the
        // difference between the two outcomes.
        InkConst ConstIn(string knot) =>
            InkConst.Parse("CONST Yard_Npc_door = \"Door\"", null, new("Yard.ink", 1, null, knot, null));
        // Must pass without an exception: the constant's name starts with Yard, and its object is
        // not checked from the Cellar knot.
        ConstIn("Cellar").Bind();
        Assert.StartsWith(
            "Component NPC not found on game object \"Door\"",
            Assert.ThrowsAny<InkException>(ConstIn("Yard").Bind).Message
        );
    }

    /// <summary>The probe takes the place of a built-in keyword, as a game's own command may.</summary>
    private string Read(string reader, string parameters, InkProcessingInfo? place)
    {
        // An unknown reader name fails here, outside the try block, so it breaks the test and is
        // not mistaken for a reader's message.
        Probe probe = new(_readers[reader]);
        // The factory hands out this very probe, which lets the result be read after binding.
        // Assigning by key also replaces the probe of an earlier call.
        _run.Service.Commands["nop"] = () => probe;
        try
        {
            // Binding is enough to run the reader; the command is never played.
            InkCommand.Parse($"$nop({parameters})", null, place).Bind();
            // Interpolation turns null into empty text, which is what the "[null]" case expects.
            return $"{probe.Result}";
        }
        catch (InkException exception)
        {
            // Only the story's own exception type counts as an answer; any other one fails the
            // test.
            return exception.Message;
        }
    }

    /// <summary>
    /// A command whose binding does nothing but call the given reader on itself, so the reader sees
    /// the parameters parsed from the line.
    /// </summary>
    private sealed class Probe(Func<InkToken, object?> read) : InkCommand
    {
        /// <summary>
        /// Stays null until BindInk has run, and also when the reader itself returns null.
        /// </summary>
        public object? Result { get; private set; }

        protected override void BindInk() => Result = read(this);
    }
}
