/*
 * Loads an input map from JSON and checks its actions, bindings and processors, and how a broken
 * map is refused. Each test writes its files before Begin, which loads the map that game.json
 * names; without that entry the map is read only when Assets.Find asks for it.
 */
namespace Ferrow.Tests;

public class MapFileTests : ContentTest
{
    /// <summary>
    /// The processor is found by its type name, Stronger, and "by" fills that class's public field.
    /// </summary>
    private const string Controls = """
        { "actions": [
            { "name": "Jump", "bindings": ["keyboard/space", "gamepad/buttonSouth"] },
            { "name": "Move", "kind": "value", "bindings": [
                "gamepad/leftStick",
                { "left": "keyboard/a", "right": "keyboard/d", "down": "keyboard/s", "up": "keyboard/w",
                  "processors": [ { "type": "Stronger", "by": 2 } ] } ] } ] }
        """;

    [Fact]
    public void The_projects_map_is_enabled_and_matches_its_file()
    {
        Write("game.json", """{ "inputMap": "Controls" }""");
        Write("Controls.input.json", Controls);
        GameRun run = Begin();
        Input.Keyboard.Press(Key.Space);
        Input.Keyboard.Press(Key.S);
        run.Frame(Tick);
        Assert.True(Input.Has("Jump") && !Input.Has("jump") && Input.WasPressed("Jump"));
        // S is bound to "down", which gives -1, and Stronger doubles it.
        Assert.Equal(-2, Input.Axis("Move"));
        // An action that the map lacks reads as not held and 0 instead of throwing.
        Assert.Equal((false, 0), (Input.IsHeld("Fly"), Input.Axis("Fly")));

        // Disabling a user's map does not affect the project's, although both come from one asset.
        var user = new GameObject("User").Add<InputMapUser>();
        user.Map = Assets.Find<InputMap>("Controls");
        user.Enabled = false;
        run.Frame(Tick);
        Assert.True(Input.IsHeld("Jump"));
    }

    [Fact]
    public void An_unknown_control_is_refused_with_its_location()
    {
        Write("Controls.input.json", Controls.Replace("keyboard/space", "keyboard/spice"));
        // No game.json names the map yet, so the run starts and the error comes from Find.
        Begin();
        var error = Assert.Throws<ContentException>(() => Assets.Find<InputMap>("Controls"));
        Assert.Equal("Controls.input.json: Actions[0].Bindings[0]: no device has a control \"keyboard/spice\"", error.Message);

        Write("game.json", """{ "inputMap": "Controls" }""");
        Assert.Throws<ContentException>(() => Begin());
        // A start that fails must not leave a current run behind.
        Assert.Null(GameRun.CurrentOrNull);
    }
}

public class Stronger : InputProcessor
{
    public float by = 1;

    public override Vector2 Process(Vector2 value, InputControl control) => value * by;
}
