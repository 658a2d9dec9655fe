namespace TLW.Tests;

/// <summary>A navigation engine that finds no route from within one unit of the origin.</summary>
public class ConfiningNavigationEngine : NavigationEngine
{
    public override Vector3[] GetPointsArray(Vector3 startPosition, Vector3 targetPosition, Char? _char = null) =>
        startPosition.Length() < 1 ? [] : [targetPosition];
}
