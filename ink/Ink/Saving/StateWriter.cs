/*
 * Turns a story state into the JSON text that StateReader reads back. Write sets up a buffer and a
 * JSON writer, WriteState emits the parts in turn, and the smaller methods append to that same
 * writer, so each call must come where its property or value belongs. Internal numbers for
 * containers, globals, names and list items are translated through the story into text. Property
 * names and the layout of arrays are a contract with StateReader, so both classes must change
 * together.
 */
using System.Buffers;
using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Ink;

/// <summary>
/// Writes a story's state as JSON. Everything is identified by name or path, so that the state still fits after the story is
/// recompiled.
/// </summary>
internal sealed class StateWriter
{
    private readonly CompiledStory _story;
    private readonly Utf8JsonWriter _json;

    private StateWriter(CompiledStory story, IBufferWriter<byte> output)
    {
        _story = story;
        _json = new Utf8JsonWriter(output, new JsonWriterOptions { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping });
    }

    public static string Write(CompiledStory story, StoryState state, string text, IReadOnlyList<string> tags)
    {
        ArrayBufferWriter<byte> output = new();
        StateWriter writer = new(story, output);
        writer.WriteState(state, text, tags);
        // The JSON writer holds back bytes until it is flushed; without this the text would lack
        // its end.
        writer._json.Flush();
        return Encoding.UTF8.GetString(output.WrittenSpan);
    }

    private void WriteState(StoryState state, string text, IReadOnlyList<string> tags)
    {
        _json.WriteStartObject();
        _json.WriteNumber("inkState", StateReader.Version);
        _json.WriteNumber("turn", state.Turn);
        _json.WriteNumber("seed", state.Random.Seed);
        _json.WriteNumber("previousRandom", state.Random.Previous);
        _json.WriteString("text", text);
        WriteTexts("tags", tags);
        WriteVariables(state);
        WriteVisits(state);

        // Written from the bottom of the stack to the top, the order in which the reader pushes
        // them.
        _json.WriteStartArray("values");
        foreach (Value value in state.Values.Values)
            WriteValue(value);
        _json.WriteEndArray();

        _json.WriteStartArray("threads");
        foreach (StoryThread thread in state.Threads)
            WriteThread(thread);
        _json.WriteEndArray();

        // Saved separately, since the reader restores this count as it stands and does not derive
        // it from the length of "choices".
        _json.WriteNumber("choiceCount", state.Options.Count);
        _json.WriteStartArray("choices");
        foreach (Choice choice in state.Options.Offered)
            WriteChoice(choice);
        _json.WriteEndArray();
        // Without a fallback the property is left out altogether, which the reader takes to mean
        // that there is none.
        if (state.Options.Fallback is Choice fallback)
        {
            _json.WritePropertyName("fallback");
            WriteChoice(fallback);
        }
        _json.WriteEndObject();
    }

    private void WriteVariables(StoryState state)
    {
        _json.WriteStartObject("variables");
        foreach ((string name, int global) in _story.Globals)
        {
            _json.WritePropertyName(name);
            WriteValue(state.Globals[global]);
        }
        _json.WriteEndObject();
    }

    private void WriteVisits(StoryState state)
    {
        _json.WriteStartObject("visits");
        for (int container = 0; container < state.Visits.All.Length; container++)
        {
            Visit visit = state.Visits.All[container];
            // Containers never visited are left out to keep the save small. Nothing is lost, as
            // Visits.TurnsSince ignores the turn when the count is 0.
            if (visit.Count == 0)
                continue;
            // The reader takes these two numbers by position, so count must stay before turn.
            _json.WriteStartArray(_story.Map.PathOfContainer(container));
            _json.WriteNumberValue(visit.Count);
            _json.WriteNumberValue(visit.Turn);
            _json.WriteEndArray();
        }
        _json.WriteEndObject();
    }

    private void WriteThread(StoryThread thread)
    {
        _json.WriteStartObject();
        WriteAddress("next", thread.Next);
        WriteAddress("last", thread.Last);
        _json.WriteStartArray("frames");
        ReadOnlySpan<TemporaryVariable> variables = thread.Variables;
        for (int depth = 0; depth < thread.Depth; depth++)
        {
            Frame frame = thread.Frames[depth];
            // The variables of all frames lie in one span, and a frame owns those from its
            // FirstVariable up to the next frame's. With five variables and frames starting at 0
            // and 2, the first gets 0 and 1, the second 2 to 4. A frame without variables gets an
            // empty range.
            int end = depth + 1 < thread.Depth ? thread.Frames[depth + 1].FirstVariable : variables.Length;
            _json.WriteStartObject();
            // Saved by name, so renaming a member of FrameKind makes existing saves unreadable.
            _json.WriteString("kind", frame.Kind.ToString());
            WriteAddress("return", frame.ReturnAddress);
            _json.WriteStartObject("variables");
            foreach (TemporaryVariable variable in variables[frame.FirstVariable..end])
            {
                // A variable's name is only an index into this story's name table, so the text is
                // written; the reader adds it to its own table and gets a fitting index.
                _json.WritePropertyName(_story.Names[variable.Name]);
                WriteValue(variable.Value);
            }
            _json.WriteEndObject();
            _json.WriteEndObject();
        }
        _json.WriteEndArray();
        _json.WriteEndObject();
    }

    /// <summary>
    /// The choice's index is not written, because the reader numbers choices by their order. The
    /// thread is written in full, as each choice carries its own call stack.
    /// </summary>
    private void WriteChoice(Choice choice)
    {
        _json.WriteStartObject();
        _json.WriteString("text", choice.Text);
        WriteTexts("tags", choice.Tags);
        WriteAddress("source", choice.Source);
        _json.WriteString("target", choice.TargetPath);
        _json.WritePropertyName("thread");
        WriteThread(choice.Thread);
        _json.WriteEndObject();
    }

    /// <summary>Writes an address as a container path and an index; an empty address is omitted.</summary>
    private void WriteAddress(string name, int address)
    {
        // Leaving the property out is how the reader recognises Nowhere. Any other address becomes
        // a pair such as ["knot.stitch", 3].
        if (address == StoryThread.Nowhere)
            return;
        (int container, int index) = _story.Map.PositionOf(address);
        _json.WriteStartArray(name);
        _json.WriteStringValue(_story.Map.PathOfContainer(container));
        _json.WriteNumberValue(index);
        _json.WriteEndArray();
    }

    private void WriteTexts(string name, IEnumerable<string> texts)
    {
        _json.WriteStartArray(name);
        foreach (string text in texts)
            _json.WriteStringValue(text);
        _json.WriteEndArray();
    }

    /// <summary>
    /// Simple kinds become bare JSON values and the rest an object whose first property names the
    /// kind. StateReader.ReadValue tells them apart by the JSON type alone.
    /// </summary>
    private void WriteValue(in Value value)
    {
        switch (value.Kind)
        {
            case ValueKind.Void:
                _json.WriteNullValue();
                break;
            case ValueKind.Truth:
                _json.WriteBooleanValue(value.Truth);
                break;
            case ValueKind.Whole:
                _json.WriteNumberValue(value.Whole);
                break;
            case ValueKind.Fraction:
                WriteFraction(value.Fraction);
                break;
            case ValueKind.Text:
                _json.WriteStringValue(value.Text);
                break;
            default:
                _json.WriteStartObject();
                WriteProperties(value);
                _json.WriteEndObject();
                break;
        }
    }

    /// <summary>
    /// The property written first is the one by which StateReader.ReadObject picks the kind, so
    /// "tags" and "origins" must come second. A new kind of value needs a case here and one there.
    /// </summary>
    private void WriteProperties(in Value value)
    {
        switch (value.Kind)
        {
            case ValueKind.OptionText:
                _json.WriteString("text", value.OptionText.Text);
                WriteTexts("tags", value.OptionText.Tags);
                break;
            case ValueKind.List:
                WriteTexts("list", value.List.Items.Select(item => _story.Lists.ItemAt(item).ToString()));
                // Origins are written on their own because an empty list has no items from which
                // they could be told.
                WriteTexts("origins", value.List.Origins.Select(_story.Lists.NameOf));
                break;
            case ValueKind.Target:
                // The value holds an index into the story's places, which is resolved to a path
                // here; the reader keeps only the container of the place it finds.
                _json.WriteString("target", _story.Map.PathOf(_story.Places[value.Number]));
                break;
            case ValueKind.GlobalReference:
                _json.WriteString("global", NameOfGlobal(value.Number));
                break;
            case ValueKind.TemporaryReference:
                _json.WriteNumber("temporary", value.Number);
                break;
        }
    }

    /// <summary>
    /// Globals maps names to numbers, so the way back is a search through its entries.
    /// </summary>
    private string NameOfGlobal(int number) => _story.Globals.First(global => global.Value == number).Key;

    /// <summary>Writes a float with a decimal point even when it is whole, so that it is read back as a float.</summary>
    private void WriteFraction(float fraction)
    {
        // The invariant culture keeps the decimal mark a point, as JSON requires, whatever the
        // system's language.
        string text = fraction.ToString(CultureInfo.InvariantCulture);
        // Written raw because the writer's own number method would put 2 for 2f. Here "2" becomes
        // "2.0", while "1.5" and "1E+20" already show that they are fractions and stay as they
        // are.
        _json.WriteRawValue(text.AsSpan().IndexOfAny('.', 'E') < 0 ? text + ".0" : text);
    }
}
