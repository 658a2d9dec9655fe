/*
 * Gives the speech tests a running studio scene and short ways to its speaker, managers and clips.
 * The scene opens with each test instance, before the constructor of the derived class runs, so
 * that constructor can already change settings; Dispose closes it again.
 */
namespace TLW.Tests;

/// <summary>A scene with a speaker, a sound that survives scene changes, two cameras and a timeline.</summary>
public abstract class StudioTest : IDisposable
{
    protected const string Studio = "Scenes/Speech/Studio";

    protected TestRun Run { get; } = TestRun.Open(Studio);

    protected static NPC Ann => Scenes.Find<NPC>()!;
    protected static SpeechManager Manager => KickStarter.speechManager;
    protected static Dialog Dialog => KickStarter.dialog;

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static AudioClip Clip(string name) => Assets.Find<AudioClip>($"Audio/{name}")!;

    protected static Cutscene Start(params List<Action> actions) => Cutscenes.Start(actions);

    protected float SecondsUntil(Func<bool> isSo)
    {
        // Measured in game time, so the result does not depend on how fast the test runs.
        float start = Time.Now;
        Run.Until(isSo, atMostSeconds: 20);
        return Time.Now - start;
    }

    protected float SecondsToRun(params List<Action> actions)
    {
        Cutscene list = Start(actions);
        return SecondsUntil(() => !list.AreActionsRunning());
    }
}
