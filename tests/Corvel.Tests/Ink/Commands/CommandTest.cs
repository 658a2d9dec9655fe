/*
 * Opens the Commands game for each test, with its settings changed first if the subclass asks for
 * it, closes it again in Dispose, and looks up scene objects by name.
 */
namespace Corvel.Tests;

/// <summary>Plays command lines in a yard that has one of everything.</summary>
public abstract class CommandTest(Action<GameSettings>? configure = null) : IDisposable
{
    protected StoryRun Run { get; } = StoryRun.Open("Commands", configure: configure);

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static T Get<T>(string objectName)
        where T : Component => Find.Component<T>(objectName);

    protected static void AssertAt(string objectName, float x, float y)
    {
        // Depth is ignored, and a distance below 0.2 passes, so a character may stop slightly
        // short.
        Vector3 position = Find.GameObject(objectName).Transform.Position;
        Assert.True(
            Vector2.Distance(new(x, y), position.AsVector2()) < 0.2f,
            $"{objectName} is at {position}, not at ({x}, {y})."
        );
    }

    protected static CharDirection FacingOf(string character) => CharacterUtils.GetFacingDirection(Get<Char>(character));
}
