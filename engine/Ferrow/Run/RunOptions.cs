namespace Ferrow;

/// <summary>What a run of the game begins with.</summary>
public sealed class RunOptions
{
    /// <summary>The folder with the game's content; without one the run begins with an empty scene.</summary>
    public string Content = "";

    /// <summary>The folder for saved games and preferences.</summary>
    public string Storage = "";

    /// <summary>The display to draw on; without one the run is headless and only builds the draw list.</summary>
    public IDisplay? Display;

    /// <summary>Seed of <see cref="Chance"/>; without one every run is different.</summary>
    public int? Seed;

    /// <summary>Runs before the first frame. Assets can be read and changed by then, and no scene is open yet.</summary>
    public Action? Prepare;
}
