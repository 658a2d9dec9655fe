namespace Ferrow;

public enum Scope { Self, Parents, Children, AllChildren }
