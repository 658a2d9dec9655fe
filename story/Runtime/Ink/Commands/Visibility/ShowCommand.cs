namespace Corvel;

/// <summary><c>$show(object, …)</c> makes objects visible.</summary>
public sealed class ShowCommand : SetVisibilityCommand
{
    protected override VisState NewStateOf(GameObject gameObject) => VisState.Visible;
}
