namespace Ferrow;

/// <summary>Makes the frame's picture: the cameras in their order, the canvases over them, the immediate GUI on top.</summary>
internal sealed class Painter
{
    public DrawList Picture { get; } = new();
    /// <summary>What the cameras sort and draw: <see cref="ISortedPicture"/>s that are on.</summary>
    public ComponentSet<Component> Pictures { get; } = new();

    public void Paint() => GameRun.Current.World.RunGuis();
}
