/*
 * Fills a story state from the JSON that StateWriter produces. Read parses the text and ReadState
 * takes its parts one by one, resolving names and paths against the story as it is now. What
 * cannot be resolved becomes a warning in Problems, while a malformed part ends the reading with
 * an InkFormatException. The state is then left half filled, so callers pass one they can throw
 * away, as Story.LoadState does before it switches players. Text and Tags stay on the reader for
 * the caller to pick up.
 */
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Ink;

/// <summary>
/// Reads a saved state into a fresh one, so that damaged input leaves the playing story unchanged. Anything that the story no
/// longer contains is skipped and reported.
/// </summary>
internal sealed class StateReader
{
    /// <summary>
    /// StateWriter stamps this number into each save and ReadState accepts no other, so a format
    /// that old saves do not fit needs a new number.
    /// </summary>
    public const int Version = 1;

    private readonly CompiledStory _story;
    private readonly StoryState _state;
    private readonly List<StoryProblem> _problems = [];
    /// <summary>
    /// The top-level property asked for last, which Read names as the damaged place; damage deep
    /// inside a property is reported under that property's name.
    /// </summary>
    private string _part = "the beginning";

    private StateReader(CompiledStory story, StoryState state)
    {
        _story = story;
        _state = state;
    }

    public string Text { get; private set; } = "";

    public string[] Tags { get; private set; } = [];

    public IReadOnlyList<StoryProblem> Problems => _problems;

    /// <summary>Reads a saved state into a state that is at the start of the story.</summary>
    public static StateReader Read(string json, CompiledStory story, StoryState into)
    {
        StateReader reader = new(story, into);
        try
        {
            using JsonDocument document = JsonDocument.Parse(json);
            reader.ReadState(document.RootElement);
            return reader;
        }
        catch (Exception e)
            when (e
                    is JsonException
                        or InvalidOperationException
                        or FormatException
                        or ArgumentException
                        or KeyNotFoundException
                        or IndexOutOfRangeException
            )
        {
            // JsonElement throws these types for a missing property, a wrong kind or a number out
            // of range. With "turn": "x", GetInt32 throws an InvalidOperationException, and the
            // message names "turn".
            throw new InkFormatException($"The saved state is damaged at {reader._part}: {e.Message}", e);
        }
    }

    private void ReadState(JsonElement saved)
    {
        int version = Part(saved, "inkState").GetInt32();
        if (version != Version)
            throw new FormatException($"version {version} is not known");
        _state.Turn = Part(saved, "turn").GetInt32();
        _state.Random = new StoryRandom(Part(saved, "seed").GetInt32()) { Previous = Part(saved, "previousRandom").GetInt32() };
        Text = Part(saved, "text").GetString() ?? "";
        Tags = ReadTexts(Part(saved, "tags"));
        ReadVariables(Part(saved, "variables"));
        ReadVisits(Part(saved, "visits"));
        // Values were written from the bottom of the stack up, so pushing 1, then 2 leaves 2 on
        // top again. This relies on the stack being empty beforehand.
        foreach (JsonElement value in Part(saved, "values").EnumerateArray())
            _state.Values.Push(ReadValue(value));

        // A state that has begun may already hold a thread, which would otherwise stay in front of
        // the saved ones.
        _state.Threads.Clear();
        foreach (JsonElement thread in Part(saved, "threads").EnumerateArray())
            _state.Threads.Add(ReadThread(thread));
        if (_state.Threads.Count == 0)
            throw new FormatException("a story has at least one thread");

        foreach (JsonElement choice in Part(saved, "choices").EnumerateArray())
            ReadChoice(choice, isFallback: false);
        if (saved.TryGetProperty("fallback", out JsonElement fallback))
            ReadChoice(fallback, isFallback: true);
        // Set after the choices are added, so that the saved number stands even if a choice was
        // skipped.
        _state.Options.Count = Part(saved, "choiceCount").GetInt32();
    }

    private JsonElement Part(JsonElement saved, string name)
    {
        // Noted before the lookup, so that a missing property is itself named when GetProperty
        // throws.
        _part = $"\"{name}\"";
        return saved.GetProperty(name);
    }

    /// <summary>
    /// Goes by the names in the save: a global that the save lacks keeps the value it has in the
    /// given state.
    /// </summary>
    private void ReadVariables(JsonElement saved)
    {
        foreach (JsonProperty variable in saved.EnumerateObject())
        {
            if (_story.Globals.TryGetValue(variable.Name, out int global))
                _state.Globals[global] = ReadValue(variable.Value);
            else
                Report($"the variable \"{variable.Name}\"");
        }
    }

    private void ReadVisits(JsonElement saved)
    {
        foreach (JsonProperty visit in saved.EnumerateObject())
        {
            if (!TryFind(visit.Name, out Place place))
                continue;
            // The pair is count, then turn: [2, 5] means two visits, the last in turn 5.
            _state.Visits.All[place.Container] = new Visit(visit.Value[0].GetInt32(), visit.Value[1].GetInt32());
        }
    }

    private StoryThread ReadThread(JsonElement saved)
    {
        StoryThread thread = new();
        foreach (JsonElement frame in saved.GetProperty("frames").EnumerateArray())
        {
            string? name = frame.GetProperty("kind").GetString();
            // Enum.TryParse also accepts numbers as text, so the comparison turns away those
            // beyond Function.
            bool isKnown = Enum.TryParse(name, out FrameKind kind) && kind <= FrameKind.Function;
            bool isFirst = thread.Depth == 0;
            // The first frame must be a Flow and no later one may be: a Function at depth 0 or a
            // Flow at depth 1 makes the two sides differ.
            if (!isKnown || isFirst != (kind == FrameKind.Flow))
                throw new FormatException($"a frame of kind \"{name}\" does not belong here");
            // Push takes no return address as an argument, so Next carries it; the thread's own
            // Next is set only after the loop.
            thread.Next = ReadAddress(frame, "return");
            thread.Push(kind, OutputMark.None);
            // Declared after the push, so that the variables belong to this frame and not to its
            // caller.
            foreach (JsonProperty variable in frame.GetProperty("variables").EnumerateObject())
                thread.Declare(_story.Names.Add(variable.Name), ReadValue(variable.Value));
        }
        if (thread.Depth == 0)
            throw new FormatException("a thread has at least one frame");
        thread.Next = ReadAddress(saved, "next");
        thread.Last = ReadAddress(saved, "last");
        return thread;
    }

    private void ReadChoice(JsonElement saved, bool isFallback)
    {
        int source = ReadAddress(saved, "source");
        // A choice needs both ends, so it is dropped if either is gone. The source is read first,
        // so that both losses are reported.
        if (!TryFind(saved.GetProperty("target").GetString(), out Place target) || source == StoryThread.Nowhere)
            return;
        var choice = new Choice(_story.Map, source, target, ReadThread(saved.GetProperty("thread")))
        {
            // Numbered by position, not from the save: if the second of three choices is dropped,
            // the third gets index 1 and indices stay without gaps.
            Index = _state.Options.Offered.Count,
            Text = saved.GetProperty("text").GetString() ?? "",
            Tags = ReadTexts(saved.GetProperty("tags")),
        };
        _state.Options.Add(choice, isFallback);
    }

    private int ReadAddress(JsonElement saved, string name)
    {
        if (!saved.TryGetProperty(name, out JsonElement address))
            return StoryThread.Nowhere;
        // Checked before the path is looked up, so a negative index counts as damage even where
        // the container is gone.
        int index = address[1].GetInt32();
        if (index < 0)
            throw new FormatException($"{index} is no position");
        return TryFind(address[0].GetString(), out Place place)
            ? _story.Map.AddressAt(place.Container, index)
            : StoryThread.Nowhere;
    }

    /// <summary>
    /// Mirrors StateWriter.WriteValue. Numbers are passed on as raw text because their notation
    /// matters: 2 is whole, 2.0 is a fraction.
    /// </summary>
    private Value ReadValue(JsonElement saved) =>
        saved.ValueKind switch
        {
            JsonValueKind.Null => default,
            JsonValueKind.True or JsonValueKind.False => Value.Of(saved.GetBoolean()),
            JsonValueKind.Number => Value.OfNumber(JsonMarshal.GetRawUtf8Value(saved)),
            JsonValueKind.String => Value.Of(saved.GetString()!),
            _ => ReadObject(saved),
        };

    private Value ReadObject(JsonElement saved)
    {
        // The first property tells the kind, so "text" must precede "tags" and "list" must precede
        // "origins". An empty object makes First throw, which counts as damage.
        JsonProperty first = saved.EnumerateObject().First();
        switch (first.Name)
        {
            case "text":
                return Value.Of(new OptionText(first.Value.GetString()!, ReadTexts(saved.GetProperty("tags"))));
            case "list":
                return Value.Of(ReadList(ReadTexts(first.Value), ReadTexts(saved.GetProperty("origins"))));
            case "target":
                // A target that is gone becomes the default value, with a warning from TryFind.
                return TryFind(first.Value.GetString(), out Place place) ? Value.TargetOf(place.Container) : default;
            case "temporary":
                return Value.ReferenceToTemporary(first.Value.GetInt32());
            case "global" when _story.Globals.TryGetValue(first.Value.GetString()!, out int global):
                return Value.ReferenceToGlobal(global);
            default:
                throw new FormatException($"\"{first.Name}\" is no value");
        }
    }

    private InkList ReadList(string[] items, string[] origins)
    {
        // Unknown items are reported and then left out, so that Make gets only names the story can
        // resolve.
        foreach (string item in items.Where(item => !_story.Lists.TryFindItem(item, out _)))
            Report($"the list item \"{item}\"");
        return _story.Lists.Make(
            items.Where(item => _story.Lists.TryFindItem(item, out _)),
            origins.Where(list => _story.Lists.TryFindList(list, out _))
        );
    }

    private static string[] ReadTexts(JsonElement saved) => [.. saved.EnumerateArray().Select(text => text.GetString() ?? "")];

    private bool TryFind(string? path, out Place place)
    {
        // The map can return false and still supply the nearest place it found, as Story.GoTo uses
        // it; here only a full match counts, and callers ignore the place otherwise.
        if (_story.Map.TryFind(path, StoryMap.Root, out place))
            return true;
        Report($"\"{path}\"");
        return false;
    }

    private void Report(string what) =>
        _problems.Add(new StoryProblem(ProblemKind.Warning, $"The saved state knows {what}, which the story no longer has"));
}
