namespace Ferrow;

/// <summary>The lifecycle callbacks that the engine makes on components.</summary>
internal enum Callback
{
    Wake,
    Enable,
    Ready,
    Step,
    Update,
    Late,
    Gui,
    Disable,
    Destroy,
    Quit,
}
