namespace Ferrow;

public record struct ControlColors(Color Normal, Color Highlighted, Color Pressed, Color Selected, Color Disabled, float Strength, float Fade);
