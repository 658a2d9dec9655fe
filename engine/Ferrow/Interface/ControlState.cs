namespace Ferrow;

public enum ControlState { Normal, Highlighted, Pressed, Selected, Disabled }
