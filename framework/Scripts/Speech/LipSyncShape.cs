namespace TLW;

/// <summary>A shape of the mouth, and when it begins.</summary>
public record struct LipSyncShape(int frame, float timeIndex);
