using System.Numerics;
using NetTopologySuite.Geometries;
using NetTopologySuite.Geometries.Utilities;
using NetTopologySuite.Operation.Overlay;
using NetTopologySuite.Operation.OverlayNG;

namespace Ferrow;

/// <summary>Boolean subtraction of polygons. Each shape is given by closed paths, filled by the even-odd rule.</summary>
internal static class PolygonCutter
{
    private static readonly GeometryFactory _factory = new();

    /// <summary>The paths that bound what is left of an area without its holes.</summary>
    public static IEnumerable<Vector2[]> Subtract(Vector2[][] area, IEnumerable<Vector2[][]> holes)
    {
        Geometry left = Fill(area);
        foreach (Vector2[][] hole in holes)
            left = OverlayNGRobust.Overlay(left, Fill(hole), SpatialFunction.Difference);
        // Where nothing is left, the result is a polygon without points.
        return PolygonExtracter.GetPolygons(left).Cast<Polygon>().Where(static polygon => !polygon.IsEmpty).SelectMany(GetPaths);
    }

    private static Geometry Fill(Vector2[][] paths)
    {
        Geometry filled = _factory.CreatePolygon();
        foreach (Vector2[] path in paths)
        {
            if (path.Length >= 3)
                filled = OverlayNGRobust.Overlay(filled, ToPolygon(path), SpatialFunction.SymDifference);
        }
        return filled;
    }

    /// <summary>A path that crosses itself, an easy authoring mistake, is no valid polygon and is repaired.</summary>
    private static Geometry ToPolygon(Vector2[] path)
    {
        Polygon polygon = _factory.CreatePolygon([.. path.Append(path[0]).Select(point => new Coordinate(point.X, point.Y))]);
        return polygon.IsValid ? polygon : GeometryFixer.Fix(polygon);
    }

    private static IEnumerable<Vector2[]> GetPaths(Polygon polygon) =>
        polygon.Holes.Prepend(polygon.Shell).Select(ring => Array.ConvertAll(ring.Coordinates[1..], ToVector));

    private static Vector2 ToVector(Coordinate point) => new((float)point.X, (float)point.Y);
}
