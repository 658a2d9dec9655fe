namespace Ferrow;

/// <summary>The phase of an interaction.</summary>
public enum InputPhase
{
    Disabled,
    Waiting,
    Started,
    Performed,
    Canceled,
}
