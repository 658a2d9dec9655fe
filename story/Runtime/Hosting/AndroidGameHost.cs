namespace Corvel;

/// <summary>The host of a phone or tablet build.</summary>
public sealed class AndroidGameHost : NullGameHost
{
    public override LastSaveStrategy LastSaveStrategy => LastSaveStrategy.OptionsLastSave;
}
