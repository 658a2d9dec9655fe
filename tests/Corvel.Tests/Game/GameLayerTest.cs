/*
 * Opens the run in a property initializer, so the game is already at rest when a derived test
 * begins, and disposes it after each test.
 */
namespace Corvel.Tests;

/// <summary>Plays the subject "Game", whose persistent object carries the real game layer and whose second player is Grumm.</summary>
public abstract class GameLayerTest : IDisposable
{
    protected StoryRun Run { get; } = StoryRun.Open("Game", configure: settings =>
        {
            // Grumm must be known both to the settings and to the settings manager, and before
            // anything wakes, which is when this callback runs.
            settings.PlayerInfos[2] = new PlayerInfo
            {
                Id = 2,
                Name = "Grumm",
                InkAliases = ["Grumm"],
            };
            settings.SceneInfos.ForEach(scene => scene.Players = ["Ann", "Grumm", "Cy"]);
            KickStarter.settingsManager.players[2].playerOb = Assets.Find<GameObject>("Characters/Grumm")!.Get<Player>();
        });

    protected static Player Grumm => Find.Component<Player>("Grumm");

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void Start(string command)
    {
        // The variable is set first because the section takes its command from it.
        RuntimeInk.SetVar("command", command);
        RuntimeInk.RunStitch("playCommand");
    }

    protected void Play(string command)
    {
        Start(command);
        Run.UntilStoryRests();
    }

    protected void Press(Key key)
    {
        Input.Keyboard.Press(key);
        // The key stays down for a whole frame so that the game can see it.
        Run.Frames();
        Input.Keyboard.Release(key);
        Run.Frames(3);
    }
}
