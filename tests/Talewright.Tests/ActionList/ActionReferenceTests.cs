/*
 * Compares the reference in ACTIONS.md with what the classes yield now, and rewrites the file when
 * the environment variable is set.
 */
namespace TLW.Tests;

public class ActionReferenceTests
{
    private const string RenewSwitch = "RENEW_REFERENCE";

    [Fact]
    public void The_reference_of_actions_and_events_lists_what_the_classes_have()
    {
        string framework = Path.Combine(FindRepository(), "framework");
        string file = Path.Combine(framework, "ACTIONS.md");
        // The text before the Actions heading is written by hand and kept. Write begins with that
        // same heading, so the halves fit together.
        string[] parts = File.ReadAllText(file).ReplaceLineEndings("\n").Split("\n## Actions\n");
        string current = parts[0] + ActionReference.Write(framework);
        // Written before the check, which then reads the new text.
        if (Environment.GetEnvironmentVariable(RenewSwitch) is not null)
            File.WriteAllText(file, current);

        Assert.True(
            File.ReadAllText(file).ReplaceLineEndings("\n") == current,
            $"framework/ACTIONS.md is out of date. Run this test once with {RenewSwitch}=1, which writes it anew."
        );
    }

    private static string FindRepository()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Veskar.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
