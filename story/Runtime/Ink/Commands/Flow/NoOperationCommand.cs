namespace Corvel;

/// <summary><c>$nop()</c> lets one frame pass.</summary>
public sealed class NoOperationCommand : InkCommand;
