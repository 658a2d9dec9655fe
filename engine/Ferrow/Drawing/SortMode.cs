namespace Ferrow;

public enum SortMode { Default, Distance, Depth }
