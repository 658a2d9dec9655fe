namespace Ferrow;

public enum ClearMode { Color, DepthOnly }
