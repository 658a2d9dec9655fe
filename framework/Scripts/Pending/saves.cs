#pragma warning disable CA1050
using TLW;

public abstract class MenuProfilesList : MenuElement
{
    public bool fixedOption;
    public bool showActive;
}
