namespace Corvel;

/// <summary><c>$error(text)</c> logs an error, which fails an automated playthrough.</summary>
public sealed class ErrorCommand : LogCommand
{
    protected override void Write() => Log.Error(message);
}
