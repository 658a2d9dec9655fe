namespace Ferrow;

/// <summary>What a movement does at its end: stop, begin again, or stay there.</summary>
public enum WrapMode
{
    Once,
    Loop,
    Hold,
}
