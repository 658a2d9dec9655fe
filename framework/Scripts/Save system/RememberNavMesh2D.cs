namespace TLW;

/// <summary>Remembers the holes of a walkable area.</summary>
public class RememberNavMesh2D : Remember
{
}
