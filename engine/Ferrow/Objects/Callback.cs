namespace Ferrow;

/// <summary>The callbacks that the engine makes on components by itself.</summary>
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
