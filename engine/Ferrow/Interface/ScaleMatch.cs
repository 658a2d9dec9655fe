namespace Ferrow;

public enum ScaleMatch { Blend, Expand, Shrink }
