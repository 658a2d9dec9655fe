namespace Ferrow;

public enum InputPhase { Disabled, Waiting, Started, Performed, Canceled }
