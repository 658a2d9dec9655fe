/*
 * Plays the cutscenes of a content scene, either in full or with a skip at a chosen moment, and
 * checks that the scene ends up the same. Each case is a name that serves twice: it finds the
 * Cutscene object in the scene and the entry in the outcome table. The entry pairs the expected
 * text with a function that reads the state once the cutscene is over. A new case therefore needs
 * both a cutscene in the scene and an entry here under the same name.
 */
using static TLW.Tests.TestCutscenes;

namespace TLW.Tests;

/// <summary>Actions on the scene run from a content file, and a skip at any moment leaves the scene as playing does.</summary>
public class PlayedAndSkippedTests : WorkshopTest
{
    /// <summary>
    /// The functions run after the cutscene, so they read the scene of the current test although
    /// the table is static. Several values are put in a tuple, whose text has the form "(a, b)",
    /// with nothing in the place of a null or empty value. So "(, 4 0 0)" for "replace" means that
    /// no Crate is left and one Spark stands at 4 0 0. A loop has no end point, so that case reads
    /// the path being followed. Fractions such as the split screen's width are scaled and rounded,
    /// 0.3 to 30, to keep float noise out of the text.
    /// </summary>
    private static readonly Dictionary<string, (string Expected, Func<object?> Look)> _outcomes = new()
    {
        ["switch camera"] = ("3 1 -10", () => Text(Camera.Transform.Position)),
        ["crossfade"] = ("3 1 -10", () => Text(Camera.Transform.Position)),
        ["fade"] = ("1", () => Camera.GetFadeAlpha()),
        ["shake"] = ("True", () => Camera.IsShaking()),
        ["split screen"] = ("(Close, 30)", () => (Camera.attachedCamera!.Name, MathF.Round(Camera.Camera.Viewport.Width * 100))),
        ["walk"] = ("4 0 0 L", WhereBenIs),
        ["walk to the edge"] = ("6 0 0 R", WhereBenIs),
        ["walk too slowly"] = ("4 0 0 R", WhereBenIs),
        ["follow a path"] = ("-3 2 0 U", WhereBenIs),
        ["follow a path backwards"] = ("-3 2 0 U", WhereBenIs),
        ["follow a loop"] = ("Loop", () => Ben.GetPath()?.Name),
        ["face an object"] = ("0 0 0 L", WhereBenIs),
        ["turn the head"] = ("(Crate, False)", () => (Ben.headTurnTarget?.Name, Ben.IsMovingHead())),
        ["turn right"] = ("0 0 0 R", WhereBenIs),
        ["follow the player"] = ("(Ann, True)", () => (Ben.GetFollowTarget()?.Name, Ben.followTargetIsPlayer)),
        ["hold a copy"] = ("0 1 0", () => PositionsOf("Lantern")),
        ["rename a character"] = ("Uncle", () => Ben.GetName()),
        ["lock rendering"] = ("(0.5, L)", () => (Ben.spriteScale, Ben.spriteDirection)),
        ["change a walk"] = ("(limp, 1)", () => (Ben.walkAnimSprite, Ben.walkSpeedScale)),
        ["animate an object"] = ("Open", () => Get<Animator>("Crate").Current().Name),
        ["move by"] = ("5 0 0", () => Text(Crate.Position)),
        ["move by to zero"] = ("0 0 0", () => Text(Crate.Position)),
        ["move to a variable"] = ("0 3 0", () => Text(Crate.Position)),
        ["rotate about two axes"] = ("(10, 20)", () => (MathF.Round(Crate.Angles.X), MathF.Round(Crate.Angles.Y))),
        ["copy a marker"] = ("(0 1 0, 2 2 2)", () => (Text(Crate.Right), Text(Crate.Scale))),
        ["record, then teleport by"] = ("(4 0 0, 4 2 0)", () =>
            (Text(LocalVariables.GetVariable(1)!.Vector3Value), Text(Crate.Position))
        ),
        ["teleport a character"] = ("4 0 0 L", WhereBenIs),
        ["add before the camera"] = ("1 2 -7", () => PositionsOf("Spark")),
        ["add by key"] = ("0 0 0", () => PositionsOf("Lantern")),
        ["remove"] = ("", () => PositionsOf("Crate")),
        ["replace"] = ("(, 4 0 0)", () => (PositionsOf("Crate"), PositionsOf("Spark"))),
        ["set a parent"] = ("(Hand, 1 1 0)", () => (Crate.Parent?.Name, Text(Crate.Position))),
        ["hide"] = ("(False, False)", () => (Get<Renderer>("Crate").Enabled, Get<Renderer>("Lid").Enabled)),
        ["fade a sprite"] = ("0", () => Get<SpriteRenderer>("Crate").Color.A),
        ["tint"] = ("(Dusk, 0.5)", () => (Get<FollowTintMap>("Crate").tintMap?.Name, Get<FollowTintMap>("Crate").intensity)),
        ["blend a shape"] = ("80", () => Get<Shapeable>("Crate").GetWeight(4)),
        ["highlight"] = ("1", () => Get<Highlight>("Crate").GetHighlightIntensity()),
        ["change hotspots"] = ("(Empty crate, False)", () => (Get<Hotspot>("Crate").GetName(0), Get<Hotspot>("Lid").IsOn())),
        ["send a message"] = ("True", () => Get<ParticleSystem>("Smoke").IsPlaying),
        ["call an event"] = ("True", () => Get<ParticleSystem>("Smoke").IsPlaying),
        ["change the scene's settings"] = ("(False, Back door, Dusk)", () =>
            (Get<Collider2D>("Floor").Contains(new Vector2(1.5f, 0)), Settings.defaultPlayerStart?.Name, Settings.tintMap?.Name)
        ),
        ["add a scene"] = ("Hall", () => KickStarter.sceneChanger.SubScenes.Single().SceneName),
        ["constrain the player"] = ("(True, AlwaysRun)", () =>
            (KickStarter.player!.AllDirectionsLocked(), KickStarter.player.runningLocked)
        ),
        ["manage systems"] = ("(Direct, True, True)", () =>
            (
                KickStarter.settingsManager.movementMethod,
                KickStarter.stateHandler.AreTriggersDisabled(),
                PlayerMenus.IsSavingLocked()
            )
        ),
        ["slow down"] = ("0.5", () => Time.Scale),
        ["start a timer"] = ("True", () => KickStarter.variablesManager.GetTimer(3)!.IsRunning),
    };

    /// <summary>
    /// Crosses every name in the table with every value of Skipped, so a new entry is tested at all
    /// the moments without further code.
    /// </summary>
    public static MatrixTheoryData<string, Skipped> Cases => new(_outcomes.Keys, Enum.GetValues<Skipped>());

    private static MainCamera Camera => KickStarter.mainCamera!;
    private static SceneSettings Settings => KickStarter.sceneSettings;

    /// <summary>
    /// The expected text does not depend on the moment of the skip. An action whose skipped result
    /// differs from its played one fails for some values of Skipped and passes for the others,
    /// which points to the faulty path.
    /// </summary>
    [Theory]
    [MemberData(nameof(Cases))]
    public void An_action_ends_in_the_same_state_whenever_it_is_skipped(string name, Skipped skipped)
    {
        // The timer has to be defined before the cutscene runs, because "start a timer" looks it
        // up by the ID 3.
        KickStarter.variablesManager.timers.Add(new Timer { id = 3 });
        // Gives Ben the same facing at the start of all cases, at once and without a turn, so the
        // direction read at the end comes from the action.
        Ben.SetLookDirection(Vector3.UnitZ, true);
        Run.PlayCutscene(Get<Cutscene>(name), skipped);

        (string expected, Func<object?> look) = _outcomes[name];
        AssertReads(expected, look);
    }

    /// <summary>
    /// Each cutscene gathers checks with the same answer: those that hold must leave by output 0,
    /// those that fail by output 1.
    /// </summary>
    [Theory]
    [InlineData("checks that hold", 0)]
    [InlineData("checks that fail", 1)]
    public void Checks_take_the_output_of_their_answer(string name, int output)
    {
        Run.AssertChecksTake(output, Get<Cutscene>(name));
    }

    /// <summary>
    /// Positions are rounded to whole units, so a walk that stops a little beside its target still
    /// reads as the target. The letter at the end is the direction the sprite faces.
    /// </summary>
    private static string WhereBenIs() => $"{Text(Ben.Transform.Position, digits: 0)} {Ben.spriteDirection}";

    /// <summary>
    /// Lists the position of every object with that name. An empty text therefore means there is
    /// none, and an unwanted second copy shows up as a second position after a comma.
    /// </summary>
    private static string PositionsOf(string name) =>
        string.Join(", ", All<Transform>().Where(each => each.Name == name).Select(each => Text(each.Position)));
}
