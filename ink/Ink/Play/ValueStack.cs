namespace Ink;

/// <summary>The evaluation stack.</summary>
internal sealed class ValueStack
{
    private Value[] _values = new Value[16];

    public int Count { get; private set; }

    public ReadOnlySpan<Value> Values => _values.AsSpan(0, Count);

    public void Push(in Value value)
    {
        if (Count == _values.Length)
            Array.Resize(ref _values, Count * 2);
        _values[Count++] = value;
    }

    /// <summary>Pops the top value. A string's tags are dropped: only choices use them, and ask for them separately.</summary>
    public Value Pop()
    {
        Value value = PopWithTags();
        return value.Kind == ValueKind.OptionText ? Value.Of(value.OptionText.Text) : value;
    }

    public Value PopWithTags() => Count > 0 ? _values[--Count] : throw new StoryError("A value is missing in a calculation");

    public void CopyFrom(ValueStack other)
    {
        if (_values.Length < other.Count)
            _values = new Value[other._values.Length];
        other.Values.CopyTo(_values);
        Count = other.Count;
    }

    public void Clear() => Count = 0;
}
