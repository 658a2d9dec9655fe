namespace TLW;

/// <summary>Remembers the holes of a walkable area. Not built yet.</summary>
public class RememberNavMesh2D : Remember { }
