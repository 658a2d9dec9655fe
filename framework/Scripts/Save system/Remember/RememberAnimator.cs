namespace TLW;

/// <summary>Remembers what an animator was showing. Not built yet.</summary>
public class RememberAnimator : Remember { }
