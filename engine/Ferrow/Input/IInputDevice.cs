using System.Numerics;

namespace Ferrow;

/// <summary>What input actions know of a device: its controls by name, and their values.</summary>
internal interface IInputDevice
{
    /// <summary>How map files call it.</summary>
    string Name { get; }

    /// <summary>True when something was pressed and let go again, or the other way round, within this frame.</summary>
    bool HasPassing { get; }

    /// <summary>The control's number, or -1.</summary>
    int Find(string control);

    /// <summary>A control's value; one that has a single number gives it as x.</summary>
    /// <param name="inPassing">Asks for what it was for a moment within this frame, instead of what it is now.</param>
    Vector2 Read(int control, bool inPassing);

    /// <summary>True for what counts from zero in each frame, like the turning of a wheel.</summary>
    bool IsCountedAnew(int control) => false;
}
