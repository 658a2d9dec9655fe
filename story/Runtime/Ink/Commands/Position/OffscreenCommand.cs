namespace Corvel;

/// <summary><c>$offscreen(object)</c> parks an object far outside the view.</summary>
public sealed class OffscreenCommand : PosCommand
{
    protected override (float? X, float? Y, float? Z) NextPosition() => (-100, 100, null);
}
