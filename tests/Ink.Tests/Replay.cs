/*
 * Drives a story through recorded steps and turns what happens into JSON that can be compared with
 * the recording. The public Do clears the logs of the last step, lets the private Do act on the
 * story, and then adds problems, calls to bound functions and what the story offers next. Save
 * slots, bindings and the listening switch are kept here and not in the story, so they outlast a
 * story that a load step replaces.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Ink;

/// <summary>Replays a recorded run of a story, reporting each step's outcome in the recording's format.</summary>
public sealed class Replay
{
    private readonly string _json;
    private readonly Dictionary<string, string> _slots = [];
    /// <summary>
    /// Kept in the order they were made, so that a newly opened story can be given the same
    /// functions.
    /// </summary>
    private readonly List<Action<Story>> _bindings = [];
    private readonly List<StoryProblem> _problems = [];
    private readonly JsonArray _calls = [];
    private bool _isListening = true;
    private Story _story;

    public Replay(string json)
    {
        _json = json;
        _story = Open();
    }

    /// <summary>Does one step and describes its outcome in the words of the recording.</summary>
    public JsonObject Do(JsonObject step)
    {
        JsonObject then = [];
        JsonArray lines = [];
        _problems.Clear();
        _calls.Clear();
        try
        {
            // The lists are filled in place, so lines read before an exception still appear in the
            // outcome.
            Do(step, lines, then);
        }
        catch (HostException)
        {
            then["throws"] = "host";
        }
        catch (StoryException)
        {
            then["throws"] = "story";
        }

        if (lines.Count > 0)
            then["lines"] = lines;
        AddCount(then, "errors", ProblemKind.Error, _story.Errors);
        AddCount(then, "warnings", ProblemKind.Warning, _story.Warnings);
        // A JsonNode can have just one parent and this array is cleared for the next step, so the
        // outcome gets a copy.
        if (_calls.Count > 0)
            then["calls"] = _calls.DeepClone();
        if (_story.CanContinue)
            then["more"] = true;
        if (_story.CurrentChoices.Count > 0)
            then["choices"] = new JsonArray([.. _story.CurrentChoices.Select(Describe)]);
        return then;
    }

    /// <summary>The recorded outcome in the same form: texts printed by called functions are not handed out here.</summary>
    public static JsonObject Expected(JsonObject step)
    {
        var then = (JsonObject)step["then"]!.DeepClone();
        then.Remove("printed");
        foreach (string reports in (string[])["errors", "warnings"])
        {
            // Recorded problems are reduced to their number, because that is what AddCount
            // reports: an array of two codes becomes 2.
            if (then[reports] is JsonArray codes)
                then[reports] = codes.Count;
        }
        return then;
    }

    private void Do(JsonObject step, JsonArray lines, JsonObject then)
    {
        string name = (string?)step["name"] ?? "";
        // Steps that leave the switch with break must not disturb the current text and tags, which
        // are compared at the end. Steps that may change them return instead and skip that check.
        string textBefore = _story.CurrentText;
        IReadOnlyList<string> tagsBefore = _story.CurrentTags;
        switch ((string)step["do"]!)
        {
            case "next":
                Read(lines);
                return;
            case "run":
                while (_story.CanContinue)
                    Read(lines);
                return;
            case "choose":
                _story.Choose((int)step["index"]!);
                return;
            case "go":
                _story.GoTo((string)step["path"]!, (bool?)step["reset"] ?? false, Arguments(step));
                return;
            case "call":
                then["value"] = Describe(_story.Call(name, Arguments(step)));
                break;
            case "get":
                then["value"] = Describe(_story[name]);
                break;
            case "set":
                _story[name] = FromJson(step["value"]);
                break;
            case "bind":
                Bind(name, (string)step["how"]!, (bool?)step["safe"] ?? false);
                return;
            case "save":
                _slots[(string)step["slot"]!] = _story.SaveState();
                break;
            case "load":
                Load(_slots[(string)step["slot"]!], (bool?)step["same"] ?? false);
                return;
            case "restart":
                _story.ResetState();
                return;
            case "handler":
                Listen((bool?)step["on"] ?? false);
                return;
            default:
                throw new InvalidOperationException($"Unknown step {step}");
        }
        Assert.Equal(textBefore, _story.CurrentText);
        Assert.Equal(tagsBefore, _story.CurrentTags);
    }

    private void Read(JsonArray lines)
    {
        string text = _story.Continue();
        JsonObject line = new() { ["text"] = text };
        if (_story.CurrentTags.Count > 0)
            line["tags"] = Texts(_story.CurrentTags);
        lines.Add(line);
    }

    private void Load(string state, bool isSameStory)
    {
        // Loading into the same story keeps its bindings. Otherwise the state goes into a fresh
        // story, which has to be bound again before the state is loaded.
        if (!isSameStory)
        {
            _story = Open();
            foreach (Action<Story> bind in _bindings)
                bind(_story);
        }
        _story.LoadState(state);
    }

    private Story Open()
    {
        Story story = new(_json);
        if (_isListening)
            story.ProblemFound += _problems.Add;
        return story;
    }

    private void Listen(bool isListening)
    {
        _isListening = isListening;
        // Unsubscribing first keeps a repeated "on" from counting problems twice. It works with a
        // newly made delegate because delegates with the same target and method are equal, and it
        // does nothing if there was no subscription.
        _story.ProblemFound -= _problems.Add;
        if (isListening)
            _story.ProblemFound += _problems.Add;
    }

    private void Bind(string function, string how, bool isSafe)
    {
        // Belongs to this binding and is captured by Behave, so it goes on counting across steps
        // and in a story opened later by a load.
        int count = 0;
        object? Behave(object?[] arguments)
        {
            // Calls to functions bound as safe are left out of the outcome. The others are noted
            // before they act, so a call that throws is noted too.
            if (!isSafe)
                _calls.Add(new JsonArray([function, .. arguments.Select(Describe)]));
            count++;
            switch (how)
            {
                case "nothing":
                    return null;
                case "echo":
                    return arguments[0];
                case "sum":
                    // One float makes the whole sum a float: 1 and 0.5 give 1.5, while 1 and 2
                    // give the int 3. Without the cast to object, the conditional would turn the
                    // int into a float as well.
                    return arguments.Any(argument => argument is float)
                        ? (object)arguments.Sum(Convert.ToSingle)
                        : arguments.Sum(Convert.ToInt32);
                case "half":
                    return Convert.ToSingle(arguments[0]) / 2;
                case "yes":
                    return true;
                case "count":
                    return count;
                case "failonce":
                    // The first call throws, the second returns 2. The exception has its own type
                    // so that the outcome can tell a failing host function from a failing story.
                    return count == 1 ? throw new HostException() : count;
                case "dropfirst":
                    // Changes the very list that was passed in and hands it back, rather than a
                    // copy.
                    var list = (InkList)arguments[0]!;
                    list.Remove(list.First());
                    return list;
                default:
                    // The rest of the text names a variable: "read:gold" returns gold. The field
                    // is read at the time of the call, so after a load this is the story now
                    // playing.
                    return _story[how["read:".Length..]];
            }
        }
        _bindings.Add(story => story.Bind(function, Behave, isSafe));
        _bindings[^1](_story);
    }

    private object?[] Arguments(JsonObject step) => [.. step["args"]?.AsArray().Select(FromJson) ?? []];

    /// <summary>
    /// The way a number is written decides its type: 2.0 becomes a float and 2 an int. The cast to
    /// object keeps the int from being widened to float. An object must hold a "list" of item
    /// names, which the current story turns into a list.
    /// </summary>
    private object? FromJson(JsonNode? value) =>
        value switch
        {
            JsonObject list => _story.ListOf([.. list["list"]!.AsArray().Select(item => (string)item!)]),
            null => null,
            _ => value.GetValueKind() switch
            {
                JsonValueKind.String => (string)value!,
                JsonValueKind.Number => value.ToJsonString().Contains('.') ? (object)(float)value : (int)value,
                _ => (bool)value,
            },
        };

    /// <summary>
    /// The type is part of the description, so an int 3 and a float 3 do not pass for each other. A
    /// float goes through its invariant text, which keeps 0.1 as 0.1 and does not depend on the
    /// machine's culture.
    /// </summary>
    private static JsonNode? Describe(object? value) =>
        value switch
        {
            null => null,
            int whole => new JsonObject { ["int"] = whole },
            float fraction => new JsonObject { ["float"] = JsonNode.Parse(fraction.ToString(CultureInfo.InvariantCulture)) },
            bool truth => new JsonObject { ["bool"] = truth },
            string text => new JsonObject { ["text"] = text },
            StoryPath path => new JsonObject { ["path"] = path.Text },
            InkList list => new JsonObject { ["list"] = Texts(list.Select(item => item.ToString())) },
            _ => throw new InvalidOperationException($"The story gave {value}"),
        };

    private static JsonObject Describe(Choice choice)
    {
        JsonObject described = new()
        {
            ["text"] = choice.Text,
            ["source"] = choice.SourcePath,
            ["target"] = choice.TargetPath,
        };
        if (choice.Tags.Count > 0)
            described["tags"] = Texts(choice.Tags);
        return described;
    }

    private static JsonArray Texts(IEnumerable<string> texts) => new([.. texts.Select(text => (JsonNode)text)]);

    /// <summary>
    /// Adds the problems the story still holds to those the listener received during this step, so
    /// a recording reads the same way with or without a listener. A count of zero is left out.
    /// </summary>
    private void AddCount(JsonObject then, string name, ProblemKind kind, IReadOnlyList<string> unheard)
    {
        int count = unheard.Count + _problems.Count(problem => problem.Kind == kind);
        if (count > 0)
            then[name] = count;
    }

    private sealed class HostException : Exception;
}
