namespace TLW;

/// <summary>Draws its object in the order and size that a sorting map gives its place.</summary>
public class FollowSortingMap : Component
{
    public void UpdateSortingMap() { }
}
