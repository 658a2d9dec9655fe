namespace Ink;

/// <summary>Makes small stories from their compiled form.</summary>
public static class Compiled
{
    /// <summary>The text of a story with some content, some variables with their first values, and some knots.</summary>
    public static string Json(string content, string variables = "", string knots = "") =>
        $$"""{"inkVersion":21,"root":[[{{content}},null],"done",{{{knots}}"global decl":["ev",{{variables}}"/ev","end",null]}"""
        + """],"listDefs":{}}""";

    /// <summary>Opens a story and collects what it reports.</summary>
    public static Story Open(string json, out List<StoryProblem> problems)
    {
        Story story = new(json);
        problems = [];
        story.ProblemFound += problems.Add;
        return story;
    }
}
