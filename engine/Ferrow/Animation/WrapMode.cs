namespace Ferrow;

public enum WrapMode { Once, Loop, Hold }
