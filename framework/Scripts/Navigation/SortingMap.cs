namespace TLW;

/// <summary>Bands across a 2D scene that decide who stands in front of whom, and how large.</summary>
public class SortingMap : Component
{
    public void UpdateSimilarFollowers() { }
}
