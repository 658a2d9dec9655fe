namespace TLW;

/// <summary>Which part of the draw order a sorting map sets.</summary>
public enum SortingMapType
{
    SortingLayer,
    OrderInLayer,
}
