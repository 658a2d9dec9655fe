namespace TLW.Tests;

/// <summary>There is no way out of the middle of the scene.</summary>
public class Cell : NavigationEngine
{
    public override Vector3[] GetPointsArray(Vector3 startPosition, Vector3 targetPosition, Char? _char = null) =>
        startPosition.Length() < 1 ? [] : [targetPosition];
}
