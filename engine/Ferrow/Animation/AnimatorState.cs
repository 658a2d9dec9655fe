namespace Ferrow;

public record struct AnimatorState(string Name, int Hash, float Time, float Length, bool IsLooping);
