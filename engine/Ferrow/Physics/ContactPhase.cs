namespace Ferrow;

/// <summary>A contact begins, is told anew in every step, and ends.</summary>
public enum ContactPhase
{
    Began,
    Stays,
    Ended,
}
