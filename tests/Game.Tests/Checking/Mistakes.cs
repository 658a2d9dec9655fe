namespace Veskar.Tests;

/// <summary>What a content check has found, each sentence once.</summary>
public sealed class Mistakes
{
    private readonly HashSet<string> _known = [];

    public List<string> Found { get; } = [];

    public void Add(string mistake)
    {
        if (_known.Add(mistake))
            Found.Add(mistake);
    }

    public void Require(bool isSo, string mistake)
    {
        if (!isSo)
            Add(mistake);
    }

    /// <summary>The message of a content error that the attempt throws.</summary>
    public static string? FailureOf(System.Action attempt)
    {
        try
        {
            attempt();
            return null;
        }
        catch (Exception exception) when (exception is InkException or InvalidOperationException or ContentException)
        {
            return exception.Message;
        }
    }

    public void CheckSectionName(string name, params Func<string, StitchParser?>[] parsers)
    {
        string? failure = FailureOf(() =>
            Require(parsers.Any(parse => parse(name) is not null), $"The section {name} follows no naming convention")
        );
        Require(failure is null, $"The section {name}: {failure}");
    }
}
