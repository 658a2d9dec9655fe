namespace TLW;

/// <summary>What an action measures a position from.</summary>
public enum PositionRelativeTo
{
    Nothing,
    RelativeToActiveCamera,
    RelativeToPlayer,
    RelativeToGameObject,
    EnteredValue,
    VectorVariable,
}
