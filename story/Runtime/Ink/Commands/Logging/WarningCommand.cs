namespace Corvel;

/// <summary><c>$warning(text)</c> logs a warning, which fails an automated playthrough.</summary>
public sealed class WarningCommand : LogCommand
{
    protected override void Write() => Log.Warning(message);
}
