namespace TLW;

/// <summary>Which part of the drawing order is fixed.</summary>
public enum SortingMapType
{
    SortingLayer,
    OrderInLayer,
}
