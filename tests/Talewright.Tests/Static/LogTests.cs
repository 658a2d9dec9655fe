/*
 * Checks the debug logger: what listeners are told, how they change a message and how the source
 * action is named. Listeners return the text to show, so a test can compare what they saw with
 * what was logged.
 */
namespace TLW.Tests;

public class LogTests
{
    [Fact]
    public void Listeners_see_every_message_and_may_replace_those_that_are_shown()
    {
        using var run = TestRun.Open("Yard", settings => settings.showDebugLogs = ShowDebugLogs.OnlyWarningsOrErrors);
        List<string> seen = [];
        EventManager.OnDebugLog += (message, type, context, isDisplayed) =>
        {
            seen.Add($"{message} {isDisplayed}");
            return $"{message}!";
        };
        TLWDebug.Log("A door");
        TLWDebug.LogWarning("A wet floor");

        // The listener gets the text as it was sent, even when the setting keeps it from being
        // shown.
        Assert.Equal(["A door False", "A wet floor True"], seen);
        Assert.DoesNotContain(run.Logged(LogKind.Info), line => line.StartsWith("A door"));
        // The trailer is added after the listener's replacement.
        Assert.Contains("A wet floor!\n\n -> TLW debug logger", run.Logged(LogKind.Warning));
    }

    [Fact]
    public void Listeners_may_log_and_fail()
    {
        using var run = TestRun.Open("Yard");
        // Lets the run survive the exception thrown on purpose below.
        run.GoesOnAfterExceptions = true;
        EventManager.OnDebugLog += (message, _, _, _) =>
        {
            // Logging from inside a listener must not call the listener again, or this would never
            // end. Since it then throws, "A door" is logged unchanged.
            TLWDebug.Log($"Heard: {message}");
            throw new InvalidOperationException("No time");
        };
        TLWDebug.Log("A door");
        Assert.Equal(["Heard: A door", "A door"], run.Logged(LogKind.Info).TakeLast(2).Select(line => line.Split('\n')[0]));
    }

    [Fact]
    public void A_message_names_the_action_it_comes_from()
    {
        using var run = TestRun.Open("Yard");
        Cutscene cutscene = new GameObject("Opening").Add<Cutscene>();
        cutscene.actions = [new ActionComment(), new ActionPause()];

        // The number is the index in the list, counted from 0. An action outside the list is named
        // by its category and title, and no action gives no suffix.
        Assert.Equal("\n(From Action #1 in ActionList 'Opening')", TLWDebug.GetActionListSuffix(cutscene, cutscene.actions[1]));
        Assert.Equal("\n(From Action 'Engine: Wait')", TLWDebug.GetActionListSuffix(cutscene, new ActionPause()));
        Assert.Equal("", TLWDebug.GetActionListSuffix(cutscene, null));
    }
}
