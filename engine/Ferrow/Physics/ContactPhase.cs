namespace Ferrow;

public enum ContactPhase { Began, Stays, Ended }
