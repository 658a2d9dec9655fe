/*
 * Turns a story's JSON text into instructions and names in a StoryLayout, and hands whatever
 * refers to a path or a variable to a StoryLinker. Read encodes the text, and ReadStory goes
 * through the top-level properties, of which ReadRoot handles the content: it loops over the
 * tokens while the layout keeps track of the open containers. ReadObject and ReadThread consume
 * their element up to its closing brace, so the loop's next Read finds the next element. Linking
 * must come last, when all definitions and content have been read.
 */
using System.Text;
using System.Text.Json;

namespace Ink;

/// <summary>
/// Parses a compiled story's JSON in one pass without recursion, so that deep nesting cannot overflow the stack. Forward
/// references are resolved by the <see cref="StoryLinker"/> at the end.
/// </summary>
internal ref struct StoryReader
{
    private const int OldestVersion = 18;
    private const int CurrentVersion = 21;

    /// <summary>
    /// Shared by all objects without items or origins, so nothing may be added to it; ReadNames
    /// creates a list of its own.
    /// </summary>
    private static readonly List<string> _none = [];

    private readonly StoryLayout _layout;
    private readonly StoryLinker _linker;
    /// <summary>
    /// A mutable struct: the methods move it in place, while a copy has a position of its own,
    /// which BeginsChildren uses to look ahead.
    /// </summary>
    private Utf8JsonReader _json;
    /// <summary>
    /// There are two buffers because ReadObject holds a span into _value while it reads further
    /// property names through _word. With only one, reading "c" in {"-&gt;":"a.b","c":true} would
    /// overwrite the path.
    /// </summary>
    private char[] _word = new char[256];
    private char[] _value = new char[256];
    /// <summary>
    /// Zero until a version has been read. ReadVersion rejects 0, so ReadStory can take it to mean
    /// that the property is missing.
    /// </summary>
    private int _version;

    private StoryReader(byte[] json)
    {
        _layout = new StoryLayout(json.Length);
        _linker = new StoryLinker(_layout);
        // The reader's default limit is 64 levels, which nested content can exceed.
        _json = new Utf8JsonReader(json, new JsonReaderOptions { MaxDepth = int.MaxValue });
    }

    public static CompiledStory Read(string json)
    {
        // The JSON reader does not accept a byte order mark. Error positions count UTF-8 bytes
        // after it, so they differ from character positions once non-ASCII text comes first.
        var reader = new StoryReader(Encoding.UTF8.GetBytes(json.TrimStart('\uFEFF')));
        try
        {
            return reader.ReadStory();
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or FormatException or ArgumentException)
        {
            throw new InkFormatException($"The compiled story is damaged at byte {reader._json.TokenStartIndex}: {e.Message}", e);
        }
    }

    private CompiledStory ReadStory()
    {
        bool hasRoot = false;
        _json.Read();
        Expect(JsonTokenType.StartObject);
        while (_json.Read() && _json.TokenType == JsonTokenType.PropertyName)
        {
            string name = ReadName();
            // Moves to the value. Each branch has to end on the value's last token, since the loop
            // expects the next Read to give a property name or the closing brace.
            _json.Read();
            if (name == "inkVersion")
                ReadVersion();
            else if (name == "listDefs")
                ReadLists();
            else if (name != "root")
                _json.Skip();
            else if (hasRoot)
                throw new FormatException("there is a second root");
            else
            {
                ReadRoot();
                hasRoot = true;
            }
        }
        _json.Read(); // Throws if anything follows the end of the story.
        // Checked only after the loop because the properties may come in any order.
        if (_version == 0)
            throw new FormatException("\"inkVersion\" is missing");
        if (!hasRoot)
            throw new FormatException("\"root\" is missing");
        return _linker.Link(
            _version == CurrentVersion
                ? null
                : $"The story was compiled for version {_version} of the format; compile it again to bring it to version {CurrentVersion}"
        );
    }

    private void ReadVersion()
    {
        _version = _json.GetInt32();
        // Both bounds are accepted: 18 and 21 pass, 17 and 22 do not. Versions 18 to 20 load with
        // the message that ReadStory passes to the linker.
        if (_version is < OldestVersion or > CurrentVersion)
            throw new FormatException(
                $"version {_version} of the format is not known, only {OldestVersion} to {CurrentVersion} are"
            );
    }

    private void ReadLists()
    {
        Expect(JsonTokenType.StartObject);
        while (_json.Read() && _json.TokenType == JsonTokenType.PropertyName)
        {
            string list = ReadName();
            // Defined before its items, and even if it has none: {"tool":{"saw":1},"bag":{}} gives
            // two lists and one item.
            _linker.DefineList(list);
            _json.Read();
            Expect(JsonTokenType.StartObject);
            while (_json.Read() && _json.TokenType == JsonTokenType.PropertyName)
            {
                string item = ReadName();
                _json.Read();
                _linker.DefineItem(list, item, _json.GetInt32());
            }
        }
    }

    /// <summary>
    /// Reads the tree of containers. In [["^Hi",null],"done",{"knot":["^Bye",null]}] the inner
    /// array opens inside the root, "done" is content, and the last object ends the root's content
    /// and opens "knot" as a named child. The final bracket closes the root and ends the loop.
    /// </summary>
    private void ReadRoot()
    {
        Expect(JsonTokenType.StartArray);
        _layout.OpenChild(StoryMap.None);
        // The open container is tested before reading. The other way round, the loop would swallow
        // the token after the root's closing bracket, which ReadStory needs.
        while (_layout.HasOpenContainer && _json.Read())
        {
            switch (_json.TokenType)
            {
                case JsonTokenType.StartArray:
                    _layout.OpenInside();
                    break;
                case JsonTokenType.EndArray:
                    _layout.Close();
                    break;
                // Has to precede the plain StartObject case, which would read the children as
                // content.
                case JsonTokenType.StartObject when BeginsChildren():
                    _layout.EndContent();
                    break;
                // Names turn up here only within an object of children, because ReadObject
                // consumes the properties of content objects itself.
                case JsonTokenType.PropertyName:
                    ReadChild();
                    break;
                // The end of an object of children, or the null that stands in its place; neither
                // adds anything.
                case JsonTokenType.EndObject or JsonTokenType.Null:
                    break;
                case JsonTokenType.StartObject:
                    ReadObject();
                    break;
                case JsonTokenType.String:
                    ReadWord();
                    break;
                default:
                    ReadValue();
                    break;
            }
        }
    }

    /// <summary>The last object of a container holds its name, its flags and its children; all others are content.</summary>
    private readonly bool BeginsChildren()
    {
        // Copying the reader copies its position, so _json itself stays on the opening brace.
        Utf8JsonReader ahead = _json;
        ahead.Read();
        // The end is tested first because ValueTextEquals throws on a token that is neither a
        // string nor a name.
        if (ahead.TokenType == JsonTokenType.EndObject || ahead.ValueTextEquals("#f") || ahead.ValueTextEquals("#n"))
            return true;
        ahead.Read();
        // Only the first property decides: {"knot":[...]} holds children, while {"->":"knot"} and
        // {"list":{...}} are content.
        return ahead.TokenType == JsonTokenType.StartArray;
    }

    private void ReadChild()
    {
        string name = ReadName();
        _json.Read();
        if (name == "#f")
            _layout.SetCounting((Counting)_json.GetInt32());
        else if (name == "#n")
            _layout.SetName(_layout.Names.Add(ReadString(ref _word)));
        else
        {
            Expect(JsonTokenType.StartArray);
            // Only opens the child. Its content and closing bracket are left to the loop in
            // ReadRoot, which keeps nesting off the call stack.
            _layout.OpenChild(_layout.Names.Add(name));
        }
    }

    private void ReadValue()
    {
        _layout.BeginElement();
        // The number is passed on as it is written, so the difference between 1 and 1.0 is not
        // lost here.
        _linker.AddValue(
            _json.TokenType == JsonTokenType.Number ? Value.OfNumber(_json.ValueSpan) : Value.Of(_json.GetBoolean())
        );
    }

    /// <summary>Reads a string token: text or a command keyword.</summary>
    private void ReadWord()
    {
        _layout.BeginElement();
        ReadOnlySpan<char> text = ReadString(ref _word);
        // Only the first caret is a mark: "^Hi" is the text "Hi" and "^^" the text "^". The
        // command "L^" does not start with one and goes on to the vocabulary.
        if (text.StartsWith('^'))
        {
            _linker.AddText(text[1..]);
            return;
        }
        string word = _layout.Names.Intern(text);
        switch (word)
        {
            case "ev":
                _layout.IsCalculating = true;
                break;
            case "/ev":
                _layout.IsCalculating = false;
                break;
            case "str":
                _linker.BeginText();
                break;
            case "/str":
                _linker.EndText();
                break;
            case "nop":
                break;
            case "\n":
                _linker.AddLineBreak();
                break;
            case "void":
                _linker.AddValue(Value.Void);
                break;
            case "visit":
                // This and "seq" refer to the container being read, so they cannot be fixed
                // entries of the vocabulary.
                _layout.Add(Command.PushVisitsBefore, _layout.Current);
                break;
            case "seq":
                _layout.Add(Command.Shuffle, _layout.Current);
                break;
            case "thread":
                ReadThread();
                break;
            default:
                if (!Vocabulary.Words.TryGetValue(word, out Instruction instruction))
                    throw new FormatException($"\"{word}\" is no command");
                _layout.Add(instruction.Command, instruction.Operand);
                break;
        }
    }

    /// <summary>
    /// Reads "thread" together with the object after it. The fork must hold the address behind that
    /// object, unknown until it is read, so it is added first and replaced afterwards. With the
    /// fork at 10 and a divert of one instruction at 11, the operand becomes 12: the copied thread
    /// waits to continue there or runs on, as ControlFlow.Fork arranges.
    /// </summary>
    private void ReadThread()
    {
        int fork = _layout.Add(Command.Fork);
        _json.Read();
        Expect(JsonTokenType.StartObject);
        ReadObject();
        _layout.Code[fork] = new Instruction(Command.Fork, _layout.Code.Count);
    }

    /// <summary>Reads a content object: one property gives its type, the others its details.</summary>
    private void ReadObject()
    {
        _layout.BeginElement();
        string kind = "";
        ReadOnlySpan<char> name = "";
        bool isVariable = false,
            isCondition = false,
            exists = false;
        // The flags of a choice point or the argument count of an external call; without the
        // property it is 0, so no parts or no arguments.
        int number = 0;
        List<string> items = _none,
            origins = _none;
        // Only collects the properties. Instructions have to wait for the closing brace, since
        // "var" or "c" may follow the property that they modify.
        while (_json.Read() && _json.TokenType == JsonTokenType.PropertyName)
        {
            string property = ReadName();
            _json.Read();
            switch (property)
            {
                case "var":
                    isVariable = _json.GetBoolean();
                    break;
                case "c":
                    isCondition = _json.GetBoolean();
                    break;
                case "re":
                    exists = _json.GetBoolean();
                    break;
                // "ci" is listed so that it is not taken for the type below; no command uses its
                // number.
                case "flg" or "exArgs" or "ci":
                    number = _json.GetInt32();
                    break;
                case "list":
                    kind = property;
                    items = ReadNames(JsonTokenType.PropertyName);
                    break;
                case "origins":
                    origins = ReadNames(JsonTokenType.String);
                    break;
                default:
                    // Any other property is taken for the type, and its value must be a string.
                    // Unknown types fail in the switch below.
                    kind = property;
                    name = ReadString(ref _value);
                    break;
            }
        }

        // The variable's value must be on the stack before the command that takes its target from
        // there.
        if (isVariable)
            _linker.AddVariable(Command.PushTemporary, name);
        switch (kind)
        {
            case "->" when isVariable && isCondition:
                // DivertIf takes a path and DivertToValue takes a value; no command here handles
                // both a condition and a value.
                throw new FormatException("a divert to a variable cannot have a condition");
            case "->" when isVariable:
                _layout.Add(Command.DivertToValue);
                break;
            case "->" when isCondition:
                _linker.AddPath(Command.DivertIf, name);
                break;
            case "->":
                _linker.AddPath(Command.Divert, name);
                break;
            case "->t->" when isVariable:
                _layout.Add(Command.TunnelToValue);
                break;
            case "->t->":
                _linker.AddPath(Command.Tunnel, name);
                break;
            case "f()" when isVariable:
                _layout.Add(Command.FunctionInValue);
                break;
            case "f()":
                _linker.AddPath(Command.Function, name);
                break;
            case "x()":
                _linker.AddExternalCall(name, number);
                break;
            case "*":
                _linker.AddChoicePoint(name, (ChoiceParts)number);
                break;
            case "^->":
                _linker.AddTarget(name);
                break;
            case "^var":
                _linker.AddVariable(Command.PushReference, name);
                break;
            case "VAR?":
                _linker.AddVariable(Command.PushTemporary, name);
                break;
            case "VAR=" when !exists:
                _linker.DeclareGlobal(name);
                break;
            // The condition covers both names, so an assignment to an existing variable gives the
            // same command for either. What reaches the next case is a new temporary.
            case "VAR=" or "temp=" when exists:
                _linker.AddVariable(Command.SetTemporary, name);
                break;
            case "temp=":
                _linker.AddVariable(Command.DeclareTemporary, name);
                break;
            case "CNT?":
                _linker.AddPath(Command.PushVisits, name);
                break;
            case "list":
                _linker.AddList(items, origins);
                break;
            case "#":
                _linker.AddTag(name);
                break;
            default:
                throw new FormatException($"\"{kind}\" is no part of a story");
        }
    }

    /// <summary>Reads the names in an object (their values are known from the definitions) or in an array.</summary>
    private List<string> ReadNames(JsonTokenType token)
    {
        List<string> names = [];
        // On an opening bracket the depth does not yet include it. At depth 4 the names inside are
        // at 5, and the closing bracket, at 4 again, ends the loop and stays the current token.
        int depth = _json.CurrentDepth;
        while (_json.Read() && _json.CurrentDepth > depth)
        {
            if (_json.TokenType == token)
                names.Add(ReadName());
        }
        return names;
    }

    /// <summary>Reads a string and interns it.</summary>
    private string ReadName() => _layout.Names.Intern(ReadString(ref _word));

    /// <summary>Reads a string into a buffer that the next read reuses.</summary>
    private readonly ReadOnlySpan<char> ReadString(scoped ref char[] room)
    {
        // The byte length is enough room: no UTF-8 sequence or escape gives more characters than
        // it has bytes. "é" takes two bytes and "\n" two, each for one character.
        if (room.Length < _json.ValueSpan.Length)
            room = new char[_json.ValueSpan.Length * 2];
        return room.AsSpan(0, _json.CopyString(room));
    }

    /// <summary>
    /// Checks the current token without moving on; Read turns the exception into an
    /// InkFormatException.
    /// </summary>
    private readonly void Expect(JsonTokenType token)
    {
        if (_json.TokenType != token)
            throw new FormatException($"{token} is expected here, not {_json.TokenType}");
    }
}
