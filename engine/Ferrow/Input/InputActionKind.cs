namespace Ferrow;

/// <summary>What an input action listens for: a press, or every change of a value.</summary>
internal enum InputActionKind
{
    Button,
    Value,
}
