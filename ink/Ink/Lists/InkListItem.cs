namespace Ink;

/// <summary>One item of a list; its text form is <c>tool.saw</c>.</summary>
public readonly record struct InkListItem(string List, string Name)
{
    public override string ToString() => $"{List}.{Name}";
}
