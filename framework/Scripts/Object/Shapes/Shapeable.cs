/*
 * Collects blend-shape weights each frame and applies them to a skinned mesh in two steps.
 * OnUpdate clears the shared contributions and lets each group add its own; timelines may then add
 * theirs through SetTimelineOverride; OnLate copies the result to the mesh. A single change
 * requested through Change bypasses the groups and is applied last. The methods that set keys only
 * pass the request to a group, so their effect shows once these steps have run.
 */
namespace TLW;

/// <summary>Drives the blend shapes (morph targets) of a mesh through groups of shape keys.</summary>
public class Shapeable : Component
{
    public List<ShapeGroup> shapeGroups = [];

    /// <summary>What the groups and the timeline contribute in this frame, by blend-shape index.</summary>
    private readonly Dictionary<int, float> _contributions = [];
    private readonly List<MeshRenderer> _candidates = [];
    private MeshRenderer? _mesh;
    /// <summary>
    /// Holds one change at a time. A new call to Change replaces a running one, whose blend shape
    /// then stays at the weight it had reached unless a group drives it.
    /// </summary>
    private (int Index, float From, float To, Transition Transition)? _singleChange;

    /// <summary>The weight of a blend shape as of the last frame, from 0 to 100.</summary>
    public float GetWeight(int index) => _mesh?.GetShape(index) ?? 0;

    /// <summary>
    /// The first group with the ID wins. Null for an unknown ID, which makes the methods below do
    /// nothing.
    /// </summary>
    public ShapeGroup? GetGroup(int ID)
    {
        foreach (ShapeGroup group in shapeGroups)
            if (group.ID == ID)
                return group;
        return null;
    }

    public ShapeGroup? GetGroup(string label) => shapeGroups.Find(group => group.label == label);

    public void SetActiveKey(int groupID, int keyID, float value, float deltaTime, MoveMethod moveMethod, Curve? timeCurve) =>
        GetGroup(groupID)?.SetActive(keyID, value, deltaTime, moveMethod, timeCurve);

    public void SetActiveKey(
        int groupID,
        string keyLabel,
        float value,
        float deltaTime,
        MoveMethod moveMethod,
        Curve? timeCurve
    ) => GetGroup(groupID)?.SetActive(keyLabel, value, deltaTime, moveMethod, timeCurve);

    public void SetActiveKey(
        string groupLabel,
        string keyLabel,
        float value,
        float deltaTime,
        MoveMethod moveMethod,
        Curve? timeCurve
    ) => GetGroup(groupLabel)?.SetActive(keyLabel, value, deltaTime, moveMethod, timeCurve);

    /// <summary>
    /// Key ID -1 is meant to match no key, so that all targets become 0; a key that did have this
    /// ID would get the value 0 as well.
    /// </summary>
    public void DisableAllKeys(int groupID, float deltaTime, MoveMethod moveMethod, Curve? timeCurve) =>
        GetGroup(groupID)?.SetActive(-1, 0, deltaTime, moveMethod, timeCurve);

    public void DisableAllKeys(string groupLabel, float deltaTime, MoveMethod moveMethod, Curve? timeCurve) =>
        GetGroup(groupLabel)?.SetActive(-1, 0, deltaTime, moveMethod, timeCurve);

    /// <summary>
    /// Counts for one frame only, since OnUpdate clears the contributions, so a timeline has to
    /// repeat the call each frame.
    /// </summary>
    public void SetTimelineOverride(int groupID, int keyID, int intensity) =>
        GetGroup(groupID)?.SetTimelineOverride(keyID, intensity, _contributions);

    public void SetTimelineOverride(int groupID, int keyID1, int intensity1, int keyID2, int intensity2) =>
        GetGroup(groupID)?.SetTimelineOverride(keyID1, intensity1, keyID2, intensity2, _contributions);

    /// <summary>Moves one blend shape to a weight, apart from the groups.</summary>
    public void Change(int shapeKey, float targetShape, float deltaTime) =>
        _singleChange = (shapeKey, GetWeight(shapeKey), targetShape, Transition.Start(deltaTime, MoveMethod.Linear, null));

    public override void OnWake()
    {
        if (FindMesh() is null)
        {
            TLWDebug.LogWarning($"No Skinned Mesh Renderer found on Shapeable GameObject {Name}", this);
            return;
        }
        foreach (ShapeGroup group in shapeGroups)
        foreach (ShapeKey key in group.shapeKeys)
            key.SetValue(0, _contributions);
    }

    public override void OnUpdate()
    {
        if (FindMesh() is null)
            return;
        // Keys only ever raise an entry, because the largest weight wins. Without clearing, a key
        // that falls from 100 to 60 would stay at 100.
        _contributions.Clear();
        foreach (ShapeGroup group in shapeGroups)
            group.UpdateKeys(_contributions);
    }

    /// <summary>Late, because timelines contribute after the updates.</summary>
    public override void OnLate()
    {
        if (!_mesh.Alive())
            return;
        foreach ((int index, float weight) in _contributions)
            _mesh.SetShape(index, weight);
        // Comes after the contributions, so that it overrides a group that drives the same blend
        // shape.
        UpdateSingleChange(_mesh);
    }

    /// <summary>The object's own skinned mesh, else the first among its children. A model may be attached later.</summary>
    private MeshRenderer? FindMesh()
    {
        // The search is repeated only while there is no living mesh, so a replaced model is picked
        // up at the next update.
        if (_mesh.Alive())
            return _mesh;
        GameObject.GetAll(_candidates, Scope.Children);
        // Meshes that have blend shapes are preferred; a skinned mesh without them is the
        // fallback.
        return _mesh = _candidates.Find(static it => it.Mesh is { Shapes.Count: > 0 })
            ?? _candidates.Find(static it => it.IsSkinned);
    }

    private void UpdateSingleChange(MeshRenderer mesh)
    {
        if (_singleChange is not { } change)
            return;
        // Read once, so that the last step sets the exact target before the change is dropped.
        // From 20 to 80, progress 0.25 gives 35.
        bool isOver = change.Transition.IsOver;
        mesh.SetShape(change.Index, isOver ? change.To : Maths.Lerp(change.From, change.To, change.Transition.Progress));
        if (isOver)
            _singleChange = null;
    }
}
