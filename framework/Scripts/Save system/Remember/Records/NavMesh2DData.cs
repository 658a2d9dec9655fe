namespace TLW;

/// <summary>The constant IDs of a navigation mesh's holes.</summary>
public class NavMesh2DData : RememberData
{
    public string? _linkedIDs;
}
