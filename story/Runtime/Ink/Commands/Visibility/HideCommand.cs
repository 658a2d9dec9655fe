namespace Corvel;

/// <summary><c>$hide(object, …)</c> makes objects invisible.</summary>
public sealed class HideCommand : SetVisibilityCommand
{
    protected override VisState NewStateOf(GameObject gameObject) => VisState.Invisible;
}
