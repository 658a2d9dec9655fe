namespace Ferrow;

/// <summary>How far an interaction has come.</summary>
public enum InputPhase
{
    Disabled,
    Waiting,
    Started,
    Performed,
    Canceled,
}
