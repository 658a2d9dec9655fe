namespace Ferrow;

public class UiInputField : UiValue<string>
{
    public int Limit { get => throw null!; set => throw null!; }
}
