namespace Ferrow;

/// <summary>A control's tint in each state.</summary>
/// <param name="Strength">All colours are multiplied by it.</param>
/// <param name="Fade">The duration of a colour transition, in seconds.</param>
public record struct ControlColors(
    Color Normal,
    Color Highlighted,
    Color Pressed,
    Color Selected,
    Color Disabled,
    float Strength,
    float Fade
)
{
    internal static ControlColors Default { get; } =
        new(
            new Color(1, 1, 1),
            new Color(0.9f, 0.9f, 0.9f),
            new Color(0.7f, 0.7f, 0.7f),
            new Color(0.9f, 0.9f, 0.9f),
            new Color(0.7f, 0.7f, 0.7f, 0.5f),
            1,
            0.1f
        );

    internal readonly Color For(ControlState state)
    {
        Color color = state switch
        {
            ControlState.Highlighted => Highlighted,
            ControlState.Pressed => Pressed,
            ControlState.Selected => Selected,
            ControlState.Disabled => Disabled,
            _ => Normal,
        };
        return new Color(color.R * Strength, color.G * Strength, color.B * Strength, color.A * Strength);
    }
}
