using System.Numerics;

namespace Ferrow;

/// <summary>
/// The settings of a physical camera, for matching a photographed or pre-rendered picture. The field of view spans the sensor's
/// height, and the view is fitted to the sensor's width (horizontal gate fit).
/// </summary>
/// <param name="Sensor">Width and height; only their ratio counts.</param>
/// <param name="Shift">Moves the view right and up without turning it, in shares of the sensor's size.</param>
public record struct Lens(Vector2 Sensor, Vector2 Shift);
