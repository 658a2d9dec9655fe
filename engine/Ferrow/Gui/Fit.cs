namespace Ferrow;

public enum Fit { Stretch, Inside, Crop }
