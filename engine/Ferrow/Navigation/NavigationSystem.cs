namespace Ferrow;

/// <summary>The navigation mesh of a run, with its sources and agents.</summary>
internal sealed class NavigationSystem
{
    public ComponentSet<NavSource> Sources { get; } = new();
    public ComponentSet<NavAgent> Agents { get; } = new();
    public NavSurface? Surface { get; private set; }

    // A game without sources never loads the geometry library.
    public void Build() => Surface = Sources.Items.Length > 0 ? NavBaker.Bake(Sources.Items) : null;
}
