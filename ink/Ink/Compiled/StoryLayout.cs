using System.Runtime.InteropServices;

namespace Ink;

/// <summary>
/// Flattens a story's containers into one array of instructions while the file is read. A container in another's content is
/// placed inline, so that execution falls through it; children that are reached only by name follow their parent's content and
/// are jumped over.
/// </summary>
internal sealed class StoryLayout(int fileSize)
{
    // Initial capacities that fit most stories: growing lists of this size would cost more than reading the file.
    private readonly List<Instruction> _code = new(fileSize / 12);
    private readonly List<Container> _containers = new(fileSize / 100);

    // What the indices in paths resolve to: an instruction's address, or the complement (~) of a container's index.
    private readonly List<int> _elements = new(fileSize / 10);
    private readonly List<int> _elementsOfOpen = [];
    private readonly List<OpenContainer> _open = [];

    public NameTable Names { get; } = new();

    public List<Instruction> Code => _code;

    /// <summary>Evaluation mode: whether the values that follow go to the stack instead of the output.</summary>
    public bool IsCalculating { get; set; }

    public bool HasOpenContainer => _open.Count > 0;

    /// <summary>The container that is being read.</summary>
    public int Current => Open.Number;

    /// <summary>Adds an instruction and returns its address.</summary>
    public int Add(Command command, int operand = 0)
    {
        _code.Add(new Instruction(command, operand));
        return _code.Count - 1;
    }

    /// <summary>Removes the last instructions; their elements now start at the first removed address.</summary>
    public void Undo(int instructions)
    {
        CollectionsMarshal.SetCount(_code, _code.Count - instructions);
        Span<int> elements = CollectionsMarshal.AsSpan(_elementsOfOpen);
        for (int element = elements.Length - 1; elements[element] > _code.Count; element--)
            elements[element] = _code.Count;
    }

    /// <summary>Notes that an element of the present container begins here, whether or not it needs an instruction.</summary>
    public void BeginElement() => AddElement(_code.Count);

    /// <summary>Opens a container that is inline in the current one's content.</summary>
    public void OpenInside()
    {
        int index = _elementsOfOpen.Count - Open.FirstElement;
        AddElement(~_containers.Count);
        Add(Command.Enter, _containers.Count);
        Begin(index, StoryMap.None);
    }

    /// <summary>Opens the root, or a named child of the current container after its content has ended.</summary>
    public void OpenChild(int name)
    {
        if (HasOpenContainer && Open.IsInside && Open.SkipAddress == StoryMap.None)
            Open.SkipAddress = Add(Command.Skip);
        IsCalculating = false;
        Begin(StoryMap.None, name);
    }

    /// <summary>Ends the content of the present container; only its children may follow.</summary>
    public void EndContent()
    {
        ref OpenContainer container = ref Open;
        if (container.HasEnded)
            throw new FormatException("a container has children in two places");
        ReadOnlySpan<int> elements = CollectionsMarshal.AsSpan(_elementsOfOpen)[container.FirstElement..];
        container.ElementCount = elements.Length;
        CollectionsMarshal.SetCount(_elementsOfOpen, container.FirstElement);
        container.FirstElement = _elements.Count;
        _elements.AddRange(elements);
        _elements.Add(_code.Count);
        container.IsCalculatingAtEnd = IsCalculating;
        container.HasEnded = true;
        if (!container.IsInside)
            Add(Command.RunOut);
    }

    public void SetName(int name) => Open.Name = name;

    public void SetCounting(Counting counting) => Open.Counting = counting;

    public void Close()
    {
        if (!Open.HasEnded)
            EndContent();
        OpenContainer container = Open;
        _open.RemoveAt(_open.Count - 1);
        if (container.SkipAddress != StoryMap.None)
            _code[container.SkipAddress] = new Instruction(Command.Skip, _code.Count);
        IsCalculating = container.IsCalculatingAtEnd;
        _containers[container.Number] = new Container
        {
            Parent = HasOpenContainer ? Current : StoryMap.None,
            Name = container.Name,
            Index = container.Index,
            Start = container.Start,
            End = _code.Count,
            FirstElement = container.FirstElement,
            ElementCount = container.ElementCount,
            Counting = container.Counting,
        };
    }

    public StoryMap MakeMap() => new([.. _containers], [.. _elements], Names);

    private ref OpenContainer Open => ref CollectionsMarshal.AsSpan(_open)[^1];

    private void AddElement(int element)
    {
        if (Open.HasEnded)
            throw new FormatException("a container goes on behind its children");
        _elementsOfOpen.Add(element);
    }

    private void Begin(int index, int name)
    {
        _open.Add(
            new OpenContainer
            {
                Number = _containers.Count,
                Index = index,
                Name = name,
                Start = _code.Count,
                FirstElement = _elementsOfOpen.Count,
                SkipAddress = StoryMap.None,
            }
        );
        _containers.Add(default);
    }

    /// <summary>A container that is still being read: its name and flags come last in the file.</summary>
    private struct OpenContainer
    {
        public int Number;
        public int Index;
        public int Name;
        public int Start;
        public int FirstElement;
        public int ElementCount;
        public int SkipAddress;
        public Counting Counting;
        public bool HasEnded;
        public bool IsCalculatingAtEnd;

        public readonly bool IsInside => Index != StoryMap.None;
    }
}
