namespace Ferrow;

/// <summary>
/// Renders a frame into the draw list. Each camera in order draws its background, the world and its own canvases; then come the
/// overlay canvases, and last the immediate GUI.
/// </summary>
internal sealed class Painter
{
    private static readonly Comparison<Camera> _byOrder = static (a, b) =>
        a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Sequence.CompareTo(b.Sequence);

    private readonly List<Camera> _cameras = [];
    private readonly DrawOrder _order = new();
    private readonly List<MeshRenderer> _seenMeshes = [];

    public Painter() => Meshes = new MeshPainter(Lighting);

    public Lighting Lighting { get; } = new();
    public MeshPainter Meshes { get; }
    public DrawList List { get; } = new();
    public GuiPainter Gui { get; } = new();
    public ComponentSet<Camera> Cameras { get; } = new();

    /// <summary>The enabled components that are sorted and drawn; all are <see cref="IDrawable"/>s.</summary>
    public ComponentSet<Component> Drawables { get; } = new();

    /// <summary>How many sorting groups are on; without any, the search for groups is skipped.</summary>
    public int GroupCount { get; set; }

    /// <summary>The number of frames rendered, including the current one.</summary>
    public long FrameCount { get; private set; }

    public void Paint()
    {
        FrameCount++;
        List.Clear();
        GameRun.Current.Text.Glyphs.BeginFrame();
        Lighting.Collect();
        _cameras.Clear();
        _cameras.AddRange(Cameras.Items);
        _cameras.Sort(_byOrder);
        foreach (Camera camera in _cameras)
            Paint(camera);
        List.Clip = null;
        GameRun.Current.Interface.Paint(List, null);
        GameRun.Current.World.RunGuis();
        Gui.Paint(List);
        Cursor.Paint(List);
        GameRun.Current.Text.Glyphs.EndFrame();
    }

    private void Paint(Camera camera)
    {
        Rect window = camera.PixelRect;
        if (window.Width <= 0 || window.Height <= 0)
            return;
        List.Clip = camera.Viewport == new Rect(0, 0, 1, 1) ? null : window;
        if (camera.Clear == ClearMode.Color)
            List.AddArea(camera, window, camera.Background with { A = 1 });

        Collect(camera);
        List.BeginWorld(camera.View, hasMeshes: _seenMeshes.Count > 0);
        foreach (MeshRenderer mesh in _seenMeshes)
            mesh.Paint(List, camera, DepthMode.TestAndWrite);
        _seenMeshes.Clear();
        _order.Paint(List, camera);
        List.EndWorld();
        foreach (VideoPlayer video in GameRun.Current.Animation.Videos.Items)
            video.Paint(List, camera);
        GameRun.Current.Interface.Paint(List, camera);
    }

    private void Collect(Camera camera)
    {
        View view = camera.View;
        bool byDistance = camera.SortMode == SortMode.Distance || camera.SortMode == SortMode.Default && !camera.IsOrthographic;
        foreach (Component it in Drawables.Items)
        {
            if ((camera.Layers & 1 << it.GameObject.Layer) == 0)
                continue;
            var drawable = (IDrawable)it;
            if (!view.Sees(drawable.Bounds, !view.IsOrthographic && drawable.IsProjected))
                continue;
            OrderAround(it.Transform, view, byDistance).Add(drawable, Depth(it, view, byDistance), it.Sequence);
            if (it is MeshRenderer mesh)
                _seenMeshes.Add(mesh);
        }
    }

    /// <summary>
    /// The draw order for objects under this transform: that of their sorting group, which is itself entered along with its first
    /// member.
    /// </summary>
    private DrawOrder OrderAround(Transform? place, in View view, bool byDistance)
    {
        if (GroupCount == 0 || SortingGroup.Around(place) is not { } group)
            return _order;
        if (group.Members.IsEmpty)
            OrderAround(group.Transform.Parent, view, byDistance).Add(group, Depth(group, view, byDistance));
        return group.Members;
    }

    private static float Depth(Component it, in View view, bool byDistance) =>
        byDistance ? view.DistanceTo(it.Transform.Position) : view.DepthOf(it.Transform.Position);
}
