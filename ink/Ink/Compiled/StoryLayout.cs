using System.Runtime.InteropServices;

namespace Ink;

/// <summary>
/// Lays the containers of a story out in one row of instructions while the file is read. A container inside another's
/// content stands in the middle of it, so that the story simply runs on through it; children that are only reached by
/// name stand behind their parent's content, and the story skips them.
/// </summary>
internal sealed class StoryLayout
{
    private readonly List<Instruction> _code = [];
    private readonly List<Container> _containers = [];
    private readonly List<int> _elements = [];
    private readonly List<int> _elementsOfOpen = [];
    private readonly Stack<OpenContainer> _open = [];

    public NameTable Names { get; } = new();

    public List<Instruction> Code => _code;

    /// <summary>Whether a value goes to the stack or into the output: the file says so once for all values that follow.</summary>
    public bool IsCalculating { get; set; }

    public bool HasOpenContainer => _open.Count > 0;

    /// <summary>The container that is being read.</summary>
    public int Current => _open.Peek().Number;

    /// <summary>Adds an instruction and tells its address.</summary>
    public int Add(Command command, int operand = 0)
    {
        _code.Add(new Instruction(command, operand));
        return _code.Count - 1;
    }

    /// <summary>Notes that an element of the present container begins here, whether or not it needs an instruction.</summary>
    public void BeginElement() => _elementsOfOpen.Add(_code.Count);

    /// <summary>Begins a container that stands in the content of the present one.</summary>
    public void OpenInside()
    {
        int index = _elementsOfOpen.Count - _open.Peek().FirstElement;
        _elementsOfOpen.Add(~_containers.Count);
        Add(Command.Enter, _containers.Count);
        Open(index, StoryMap.None);
    }

    /// <summary>Begins the root, or a child of the present container, whose own content is over.</summary>
    public void OpenChild(int name)
    {
        if (_open.TryPeek(out OpenContainer? parent) && parent.IsInside && parent.SkipAddress == StoryMap.None)
        {
            parent.SkipAddress = Add(Command.Skip);
        }
        IsCalculating = false;
        Open(StoryMap.None, name);
    }

    /// <summary>Ends the content of the present container; only its children may follow.</summary>
    public void EndContent()
    {
        OpenContainer container = _open.Peek();
        container.IsCalculatingAtEnd = IsCalculating;
        container.ElementCount = _elementsOfOpen.Count - container.FirstElement;
        int first = _elements.Count;
        _elements.AddRange(CollectionsMarshal.AsSpan(_elementsOfOpen)[container.FirstElement..]);
        _elements.Add(_code.Count);
        CollectionsMarshal.SetCount(_elementsOfOpen, container.FirstElement);
        container.FirstElement = first;
        container.HasEnded = true;
        if (!container.IsInside) Add(Command.RunOut);
    }

    public void SetName(int name) => _open.Peek().Name = name;

    public void SetCounting(Counting counting) => _open.Peek().Counting = counting;

    public void Close()
    {
        if (!_open.Peek().HasEnded) EndContent();
        OpenContainer container = _open.Pop();
        if (container.SkipAddress != StoryMap.None) _code[container.SkipAddress] = new Instruction(Command.Skip, _code.Count);
        IsCalculating = container.IsCalculatingAtEnd;
        _containers[container.Number] = new Container
        {
            Parent = container.Parent,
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

    private void Open(int index, int name)
    {
        _open.Push(new OpenContainer
        {
            Number = _containers.Count,
            Parent = _open.TryPeek(out OpenContainer? parent) ? parent.Number : StoryMap.None,
            Index = index,
            Name = name,
            Start = _code.Count,
            FirstElement = _elementsOfOpen.Count,
        });
        _containers.Add(default);
    }

    /// <summary>What is known of a container while it is being read: its name and its flags come last in the file.</summary>
    private sealed class OpenContainer
    {
        public required int Number { get; init; }
        public required int Parent { get; init; }
        public required int Index { get; init; }
        public required int Name { get; set; }
        public required int Start { get; init; }
        public required int FirstElement { get; set; }
        public int ElementCount { get; set; }
        public Counting Counting { get; set; }
        public int SkipAddress { get; set; } = StoryMap.None;
        public bool HasEnded { get; set; }
        public bool IsCalculatingAtEnd { get; set; }
        public bool IsInside => Index != StoryMap.None;
    }
}
