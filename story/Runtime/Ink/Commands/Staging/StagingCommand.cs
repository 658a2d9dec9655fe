namespace Corvel;

/// <summary>A command that changes how a character or a scene object looks or animates.</summary>
public abstract class StagingCommand : InkCommand
{
    /// <summary>Reads the optional word "release", which stands in the place of a value.</summary>
    protected bool NextRelease() => NextBoolString("release", throwOnFail: false);

    /// <summary>The readers return none for "[null]" and for a player who is in another scene; neither can be acted on.</summary>
    protected T Require<T>(T? target)
        where T : FerrowObject =>
        target.OrNull()
        ?? throw new InkObjectReferenceException(
            $"Command \"{tokenName}\" found no {typeof(T).Name} to act on in scene \"{SettingsResolver.CurrentSceneName}\""
        );
}
