namespace Ferrow;

public enum CanvasMode { Overlay, Camera, World }
