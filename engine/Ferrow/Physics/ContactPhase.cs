namespace Ferrow;

/// <summary>A contact begins, is reported again in every step, and ends.</summary>
public enum ContactPhase
{
    Began,
    Stays,
    Ended,
}
