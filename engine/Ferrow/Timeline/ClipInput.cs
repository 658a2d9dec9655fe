namespace Ferrow;

public record struct ClipInput(ClipBehaviour? Behaviour, float Weight, double Time, double Duration);
