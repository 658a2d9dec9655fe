using System.Numerics;

namespace Ferrow;

/// <summary>A device as input actions see it: named controls and their values.</summary>
internal interface IInputDevice
{
    /// <summary>The device's name in map files.</summary>
    string Name { get; }

    /// <summary>True when a control was pressed and released, or the reverse, within this frame.</summary>
    bool HasTransient { get; }

    /// <summary>The control's index, or -1.</summary>
    int Find(string control);

    /// <summary>A control's value; a one-dimensional control uses x.</summary>
    /// <param name="isTransient">Reads the transient value from within this frame instead of the latest one.</param>
    Vector2 Read(int control, bool isTransient);

    /// <summary>True for a delta control, which restarts from zero every frame, like the mouse wheel.</summary>
    bool IsDelta(int control) => false;
}
