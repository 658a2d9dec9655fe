namespace Corvel;

/// <summary><c>$toggle(object, …)</c> hides the objects that are visible and shows the others.</summary>
public sealed class ToggleCommand : SetVisibilityCommand
{
    protected override VisState NewStateOf(GameObject gameObject) =>
        Find.Component<Renderer>(gameObject).Enabled ? VisState.Invisible : VisState.Visible;
}
