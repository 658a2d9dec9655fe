namespace Ferrow;

public class UiDropdown : UiValue<int>
{
    public List<string> Options { get => throw null!; }
}
