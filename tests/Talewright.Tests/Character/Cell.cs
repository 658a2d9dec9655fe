namespace TLW.Tests;

/// <summary>A navigation engine that never leads away from the scene's centre.</summary>
public class Cell : NavigationEngine
{
    public override Vector3[] GetPointsArray(Vector3 startPosition, Vector3 targetPosition, Char? _char = null) =>
        startPosition.Length() < 1 ? [] : [targetPosition];
}
