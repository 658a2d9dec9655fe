/*
 * Finds the compiled stories through the STORIES environment variable, and fails with a hint when
 * it is not set.
 */
namespace Ink.Benchmarks;

/// <summary>The stories that <c>stories.mjs</c> has written.</summary>
internal static class Stories
{
    public static string Folder =>
        Environment.GetEnvironmentVariable("STORIES")
        ?? throw new InvalidOperationException("Start this with ./run: it writes the stories first");

    public static string Read(string name) => File.ReadAllText(Path.Combine(Folder, $"{name}.json"));
}
