namespace Ink;

/// <summary>
/// An ink thread: its instruction pointer, its call stack of tunnels and functions, and their temporary variables. Threads are
/// copied often (for forks, for every choice and for look-ahead), so the data is kept in two flat arrays.
/// </summary>
internal sealed class StoryThread
{
    /// <summary>The address of a thread that has nothing left to run.</summary>
    public const int Nowhere = -1;

    private Frame[] _frames = [];
    private int _depth;
    private TemporaryVariable[] _variables = [];
    private int _variableCount;

    /// <summary>The instruction that runs next.</summary>
    public int Next { get; set; } = Nowhere;

    /// <summary>The instruction that ran last, from which a divert knows which containers it leaves.</summary>
    public int Last { get; set; } = Nowhere;

    /// <summary>Makes a thread that is in no tunnel and no function.</summary>
    public static StoryThread Begin()
    {
        StoryThread thread = new();
        thread.Push(FrameKind.Flow, OutputMark.None);
        return thread;
    }

    public ref Frame Top => ref _frames[_depth - 1];

    public int Depth => _depth;

    public ReadOnlySpan<Frame> Frames => _frames.AsSpan(0, _depth);

    public ReadOnlySpan<TemporaryVariable> Variables => _variables.AsSpan(0, _variableCount);

    public void Push(FrameKind kind, OutputMark output)
    {
        if (_depth == _frames.Length)
            Array.Resize(ref _frames, Math.Max(2, _depth * 2));
        _frames[_depth++] = new Frame
        {
            Kind = kind,
            ReturnAddress = Next,
            FirstVariable = _variableCount,
            Output = output,
        };
    }

    public void Pop()
    {
        Next = Top.ReturnAddress;
        _variableCount = Top.FirstVariable;
        _depth--;
    }

    /// <summary>Finds a variable of the present frame.</summary>
    public bool TryFind(int name, out int slot)
    {
        for (slot = _variableCount - 1; slot >= Top.FirstVariable; slot--)
        {
            if (_variables[slot].Name == name)
                return true;
        }
        return false;
    }

    public void Declare(int name, in Value value)
    {
        if (TryFind(name, out int slot))
        {
            _variables[slot].Value = value;
            return;
        }
        if (_variableCount == _variables.Length)
            Array.Resize(ref _variables, Math.Max(4, _variableCount * 2));
        _variables[_variableCount++] = new TemporaryVariable { Name = name, Value = value };
    }

    public ref Value ValueAt(int slot)
    {
        if (slot < 0 || slot >= _variableCount)
            throw new StoryError("A function changes a variable that is gone");
        return ref _variables[slot].Value;
    }

    /// <summary>
    /// Clamps the output marks of open functions after the output has shrunk: a new line has begun, or glue in a function has
    /// removed the line end before its call.
    /// </summary>
    public void LimitOutput(OutputMark printed)
    {
        for (int frame = _depth - 1; frame >= 0 && _frames[frame].Output.Length > printed.Length; frame--)
            _frames[frame].Output = printed;
    }

    public void CopyFrom(StoryThread other)
    {
        if (_frames.Length < other._depth)
            _frames = new Frame[other._depth];
        if (_variables.Length < other._variableCount)
            _variables = new TemporaryVariable[other._variableCount];
        other.Frames.CopyTo(_frames);
        other.Variables.CopyTo(_variables);
        _depth = other._depth;
        _variableCount = other._variableCount;
        Next = other.Next;
        Last = other.Last;
    }

    public StoryThread Copy()
    {
        StoryThread copy = new();
        copy.CopyFrom(this);
        return copy;
    }
}
