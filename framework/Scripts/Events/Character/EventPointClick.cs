/*
 * Runs the action list when a click yields a path of at least two points.
 */
namespace TLW;

/// <summary>A click sends the player somewhere.</summary>
public class EventPointClick : EventBase
{
    public override string EventName => "OnPointAndClick";

    public override ParameterReference[] GetParameterReferences() =>
        [new(ParameterType.Vector3, "Destination"), new(ParameterType.Boolean, "Is running")];

    public override void Register() => EventManager.OnPointAndClick += OnPointAndClick;

    public override void Unregister() => EventManager.OnPointAndClick -= OnPointAndClick;

    private void OnPointAndClick(Vector3[] points, bool run)
    {
        // The last point is the destination: of three points, points[2]. The length test also
        // keeps an empty array from being indexed.
        if (points.Length >= 2)
            Run(points[^1], run);
    }
}
