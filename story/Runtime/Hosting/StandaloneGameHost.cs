namespace Corvel;

/// <summary>The host of a desktop build that belongs to no store.</summary>
public sealed class StandaloneGameHost : NullGameHost
{
    public override LastSaveStrategy LastSaveStrategy => LastSaveStrategy.FileSystemModifiedDate;
}
