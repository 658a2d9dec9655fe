namespace TLW;

public partial class EventManager : Component
{
}
