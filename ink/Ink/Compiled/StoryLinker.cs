/*
 * Turns the parts of a story file into instructions whose operands are indices into tables. While
 * the file is read, its methods append to the given StoryLayout and collect texts, constants,
 * choice points and calls in lists; the layout's evaluation mode decides whether a text is printed
 * or pushed. Paths and list values are only noted, and a provisional operand or slot is left for
 * them. Link comes last, when all containers are closed, because the layout completes a
 * container's record only on closing. It fills the gaps in place and copies the tables into a
 * CompiledStory.
 */
using System.Runtime.InteropServices;

namespace Ink;

/// <summary>
/// Collects the references of a story's instructions and finally resolves every path and name to an index. Addresses, global
/// variables and lists are known only once the whole file is read.
/// </summary>
internal sealed class StoryLinker(StoryLayout layout)
{
    private readonly List<string> _texts = [];
    private readonly List<Value> _constants = [];
    private readonly List<ChoicePoint> _choicePoints = [];
    private readonly List<ExternalCall> _externalCalls = [];
    private readonly List<PendingPath> _paths = [];
    private readonly List<char> _pathLetters = [];
    /// <summary>
    /// Constant is the slot in _constants that LinkLists fills.
    /// </summary>
    private readonly List<(int Constant, List<string> Items, List<string> Origins)> _listValues = [];
    private readonly List<string> _lists = [];
    private readonly List<ListItem> _listItems = [];
    /// <summary>
    /// Numbers follow the order of first declaration, starting at 0.
    /// </summary>
    private readonly Dictionary<string, int> _globals = [];

    public void AddText(ReadOnlySpan<char> text)
    {
        if (layout.IsCalculating)
            AddValue(Value.Of(text.ToString()));
        else
        {
            _texts.Add(text.ToString());
            layout.Add(Command.Print, _texts.Count - 1);
        }
    }

    /// <summary>Begins a string value, made of everything printed until its end.</summary>
    public void BeginText()
    {
        layout.Add(Command.BeginText);
        layout.IsCalculating = false;
    }

    public void EndText()
    {
        // This has to precede AddValue, which drops values outside evaluation mode.
        layout.IsCalculating = true;
        // Matches only if a single Print stands between the two ends. Anything else, such as two
        // pieces or a line break, keeps BeginText and is closed by EndText when the story runs.
        if (layout.Code is [.., (Command.BeginText, _), (Command.Print, int text)])
        {
            // Most string values are a single literal, which can be pushed as a constant.
            layout.Undo(2);
            AddValue(Value.Of(_texts[text]));
        }
        else
            layout.Add(Command.EndText);
    }

    public void AddLineBreak()
    {
        if (layout.IsCalculating)
            AddValue(Value.Of("\n"));
        else
            layout.Add(Command.BreakLine);
    }

    /// <summary>A tag as older compilers write it, in one piece.</summary>
    public void AddTag(ReadOnlySpan<char> text)
    {
        layout.Add(Command.BeginTag);
        AddText(text);
        layout.Add(Command.EndTag);
    }

    /// <summary>Adds a value to push; outside evaluation mode it would have no effect.</summary>
    public void AddValue(Value value)
    {
        if (!layout.IsCalculating)
            return;
        _constants.Add(value);
        layout.Add(Command.PushConstant, _constants.Count - 1);
    }

    public void AddList(List<string> items, List<string> origins)
    {
        if (!layout.IsCalculating)
            return;
        // The slot is noted before it is added, so it equals the operand: with five constants so
        // far, both are 5.
        _listValues.Add((_constants.Count, items, origins));
        _constants.Add(default);
        layout.Add(Command.PushList, _constants.Count - 1);
    }

    public void AddTarget(ReadOnlySpan<char> path)
    {
        if (!layout.IsCalculating)
            return;
        // Notes the address that the PushConstant added next will get. Without the check above, a
        // path noted outside evaluation mode would later be linked to whatever instruction came to
        // lie there.
        AddPathOf(layout.Code.Count, path);
        AddValue(default);
    }

    public void AddPath(Command command, ReadOnlySpan<char> path) => AddPathOf(layout.Add(command), path);

    public void AddChoicePoint(ReadOnlySpan<char> path, ChoiceParts parts)
    {
        // The target stays None until LinkPaths sets it; the operand of Offer remains the index of
        // this entry.
        _choicePoints.Add(new ChoicePoint(StoryMap.None, parts));
        AddPathOf(layout.Add(Command.Offer, _choicePoints.Count - 1), path);
    }

    public void AddExternalCall(ReadOnlySpan<char> function, int argumentCount)
    {
        _externalCalls.Add(new ExternalCall(layout.Names.Add(function), argumentCount, StoryMap.None));
        layout.Add(Command.External, _externalCalls.Count - 1);
    }

    /// <summary>Adds a variable instruction as if the variable were temporary; linking changes it if it is global.</summary>
    public void AddVariable(Command command, ReadOnlySpan<char> name) => layout.Add(command, layout.Names.Add(name));

    public void DeclareGlobal(ReadOnlySpan<char> name)
    {
        // A second declaration keeps the first number. The assignment is written as one to a
        // temporary variable, and LinkNames makes it a SetGlobal because the name is now listed
        // here.
        _globals.TryAdd(layout.Names.Intern(name), _globals.Count);
        AddVariable(Command.SetTemporary, name);
    }

    public void DefineList(string name) => _lists.Add(name);

    public void DefineItem(string list, string name, int value) => _listItems.Add(new ListItem(list, name, value));

    public CompiledStory Link(string? note)
    {
        StoryMap map = layout.MakeMap();
        ListDefinitions lists = new(_lists, _listItems);
        // Place n is the start of container n, which lets LinkPaths use a container's index as a
        // place's index. Positions inside containers are appended behind these.
        List<Place> places = new(map.Containers.Length);
        for (int container = 0; container < map.Containers.Length; container++)
            places.Add(map.StartOf(container));

        LinkLists(lists);
        LinkPaths(map, places);
        LinkNames(map, lists);
        LinkExternalCalls(map);
        // The copies are made after all linking, since LinkPaths may still add places and
        // LinkNames constants.
        return new CompiledStory
        {
            Code = [.. layout.Code],
            Map = map,
            Places = [.. places],
            Texts = [.. _texts],
            Constants = [.. _constants],
            ChoicePoints = [.. _choicePoints],
            ExternalCalls = [.. _externalCalls],
            Lists = lists,
            Names = layout.Names,
            Globals = _globals,
            Note = note,
        };
    }

    private void AddPathOf(int address, ReadOnlySpan<char> path)
    {
        // Needs an open container, from which a relative path is resolved. With 12 letters in the
        // buffer, a path of 5 gets start 12 and length 5.
        _paths.Add(new PendingPath(address, layout.Current, _pathLetters.Count, path.Length));
        _pathLetters.AddRange(path);
    }

    private void LinkLists(ListDefinitions lists)
    {
        foreach ((int constant, List<string> items, List<string> origins) in _listValues)
        {
            _constants[constant] = Value.Of(lists.Make(items, origins));
        }
    }

    private void LinkPaths(StoryMap map, List<Place> places)
    {
        // The span stays valid because linking adds no letters to the buffer.
        ReadOnlySpan<char> letters = CollectionsMarshal.AsSpan(_pathLetters);
        foreach ((int address, int from, int start, int length) in _paths)
        {
            ReadOnlySpan<char> path = letters.Slice(start, length);
            if (!map.TryFind(path, from, out Place place))
                throw new InkFormatException(
                    $"The compiled story is damaged at {map.PathOfInstruction(address)}: \"{path}\" leads nowhere"
                );
            int target = place.Container;
            // A path to a container's start reuses the place already there. With 10 containers,
            // the first path to a position inside one adds place 10.
            if (place != places[target])
            {
                target = places.Count;
                places.Add(place);
            }
            (Command command, int operand) = layout.Code[address];
            // For PushConstant and Offer the operand stays and the table entry receives the
            // target. PushVisits takes the container itself, since visits are counted per
            // container, and the rest take the place's index.
            if (command == Command.PushConstant)
                _constants[operand] = Value.TargetOf(target);
            else if (command == Command.Offer)
                _choicePoints[operand] = _choicePoints[operand] with { Target = target };
            else if (command == Command.PushVisits)
                layout.Code[address] = new Instruction(command, place.Container);
            else
                layout.Code[address] = new Instruction(command, target);
        }
    }

    private void LinkNames(StoryMap map, ListDefinitions lists)
    {
        // Instructions are replaced one for one, never added or removed, so the addresses in the
        // map and the places stay right. A shuffle in container "a.0" changes its operand from the
        // container's index to 97 + 46 + 48 = 191.
        for (int address = 0; address < layout.Code.Count; address++)
        {
            (Command command, int operand) = layout.Code[address];
            // The characters of its path seed the shuffle, so that sequences are not all shuffled alike.
            if (command == Command.Shuffle)
                layout.Code[address] = new Instruction(command, map.PathOfContainer(operand).Sum(letter => letter));
            if (command is not (Command.PushTemporary or Command.SetTemporary or Command.PushReference))
                continue;

            // A global comes before a list item of the same name, and only reading can mean an
            // item. A name that is neither keeps its instruction for temporary variables.
            string name = layout.Names[operand];
            if (_globals.TryGetValue(name, out int global))
                layout.Code[address] = ForGlobal(command, global);
            else if (command == Command.PushTemporary && lists.TryFindItem(name, out int item))
            {
                _constants.Add(Value.Of(new InkList(lists, [item])));
                layout.Code[address] = new Instruction(Command.PushList, _constants.Count - 1);
            }
        }
    }

    private Instruction ForGlobal(Command command, int global)
    {
        if (command == Command.PushTemporary)
            return new Instruction(Command.PushGlobal, global);
        if (command == Command.SetTemporary)
            return new Instruction(Command.SetGlobal, global);
        // A reference to a global is a fixed value, so it becomes a constant instead of needing
        // its own instruction.
        _constants.Add(Value.ReferenceToGlobal(global));
        return new Instruction(Command.PushConstant, _constants.Count - 1);
    }

    private void LinkExternalCalls(StoryMap map)
    {
        for (int call = 0; call < _externalCalls.Count; call++)
        {
            // The function's name is looked up as a path from the root. StandIn is a container's
            // index, not a place's, and stays None if nothing is found; a failed search also
            // returns a place, so its result must be checked first.
            if (map.TryFind(layout.Names[_externalCalls[call].Name], StoryMap.Root, out Place place))
                _externalCalls[call] = _externalCalls[call] with { StandIn = place.Container };
        }
    }

    /// <summary>An unresolved path, relative to a container. Its text is kept in a buffer shared by all of them.</summary>
    private readonly record struct PendingPath(int Address, int From, int Start, int Length);
}
