// Not built yet: placeholders for what the commands call in the screens and the animation commands.
#pragma warning disable CA1050

public static class ForceIdleCommand
{
    public static void ForceIdle(Char? character, bool skipNextMixDuration) { }
}
