using Jint;
using Jint.Native;
using Jint.Native.Object;

namespace Veskar.Tests;

/// <summary>
/// Reads ink sources with the module that ./stories uses, tools/ink-source.mjs, so that both understand every line in the same
/// way. An interpreter runs it, because the content check does without Node.
/// </summary>
public sealed class InkSource
{
    private readonly Engine _engine;
    private readonly ObjectInstance _module;

    public InkSource()
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "Tools");
        _engine = new Engine(options => options.EnableModules(folder, restrictToBasePath: false));
        _engine.Modules.Add("node:fs", module =>
            module.ExportFunction("readFileSync", arguments => File.ReadAllText(arguments[0].AsString()))
        );
        _engine.Modules.Add("node:path", module =>
            module
                .ExportFunction("dirname", arguments => Path.GetDirectoryName(arguments[0].AsString()))
                .ExportFunction("join", arguments => Path.Join(arguments[0].AsString(), arguments[1].AsString()))
        );
        _module = _engine.Modules.Import("./ink-source.mjs");
    }

    /// <summary>The lines of a story and of the files that it includes. A line that plays several things comes once for each.</summary>
    public IEnumerable<StoryLine> Read(string story)
    {
        string file = "";
        string knot = "";
        foreach (JsValue line in Call("splitLines", Call("readInk", story)).AsArray())
        {
            if (file != line.Get("file").AsString())
                (file, knot) = (line.Get("file").AsString(), "");
            string source = line.Get("text").AsString();
            knot = StoryLine.FindKnot(source) ?? knot;
            StoryLine whole = new(Path.GetFileName(file), (int)line.Get("number").AsNumber(), knot, source);
            JsArray parts = line.Get("parts").AsArray();
            if (parts.Length == 0)
                yield return whole;
            foreach (JsValue part in parts)
                yield return whole with
                {
                    Words = part.Get("text").AsString(),
                    Speaker = TextOf(part, "speaker"),
                    Id = TextOf(part, "id") is { } id ? int.Parse(id) : null,
                    Kind =
                        part.Get("isCommand").AsBoolean() ? StoryLineKind.Command
                        : part.Get("isChoice").AsBoolean() ? StoryLineKind.Choice
                        : StoryLineKind.Speech,
                };
        }
    }

    private static string? TextOf(JsValue part, string key) =>
        part.Get(key) is { } value && value.IsString() ? value.AsString() : null;

    private JsValue Call(string function, params JsValue[] arguments) => _engine.Invoke(_module.Get(function), arguments);
}
