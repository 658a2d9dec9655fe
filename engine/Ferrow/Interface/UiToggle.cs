namespace Ferrow;

public class UiToggle : UiValue<bool>
{
}
