/*
 * Blends a set of shape keys so that one rises while the others fall to 0. SetActive only records
 * targets, starting values and a transition; UpdateKeys must then run every frame to work out the
 * current values and add them to the caller's weights. A timeline override writes values directly
 * and holds UpdateKeys back until it is released.
 */
namespace TLW;

/// <summary>Shape keys of which one is active at a time, with a timed transition from one to the next.</summary>
public class ShapeGroup
{
    public int ID;
    public string label = "";
    public List<ShapeKey> shapeKeys = [];

    private ShapeKey? _activeKey;
    private Transition _transition;
    private bool _isTimelineOverride;

    public ShapeGroup() { }

    public ShapeGroup(int[] idArray) => ID = NewID.For(idArray);

    /// <summary>
    /// A key that has since been taken out of shapeKeys no longer counts as active, so the getters
    /// below return -1 and 0 for it.
    /// </summary>
    private ShapeKey? ActiveKey => _activeKey is not null && shapeKeys.Contains(_activeKey) ? _activeKey : null;

    public int GetActiveKeyID() => ActiveKey?.ID ?? -1;

    public float GetActiveKeyValue() => ActiveKey?.targetValue ?? 0;

    /// <summary>Moves that key to the value and all others to 0. A negative time changes nothing.</summary>
    public void SetActive(
        int keyID,
        float value,
        float deltaTime = 0,
        MoveMethod moveMethod = MoveMethod.Linear,
        Curve? timeCurve = null
    ) => SetActive(shapeKeys.Find(key => key.ID == keyID), value, deltaTime, moveMethod, timeCurve);

    public void SetActive(
        string keyLabel,
        float value,
        float deltaTime = 0,
        MoveMethod moveMethod = MoveMethod.Linear,
        Curve? timeCurve = null
    ) => SetActive(shapeKeys.Find(key => key.label == keyLabel), value, deltaTime, moveMethod, timeCurve);

    public void UpdateKeys(Dictionary<int, float> weights)
    {
        if (_isTimelineOverride)
            return;
        // With an initial value of 20, a target of 80 and progress 0.5, a key gets 50.
        float progress = _transition.IsOver ? 1 : _transition.Progress;
        foreach (ShapeKey key in shapeKeys)
            key.SetValue(Maths.Lerp(key.InitialValue, key.targetValue, progress), weights);
    }

    public void SetTimelineOverride(int keyID, int intensity, Dictionary<int, float> weights) =>
        SetTimelineOverride(keyID, intensity, keyID, intensity, weights);

    public void SetTimelineOverride(int keyID1, int intensity1, int keyID2, int intensity2, Dictionary<int, float> weights)
    {
        _isTimelineOverride = true;
        foreach (ShapeKey key in shapeKeys)
        {
            // The first pair wins when both IDs are equal; the overload for a single key relies on
            // this.
            if (key.ID == keyID1)
                key.SetValue(intensity1, weights);
            else
                key.SetValue(key.ID == keyID2 ? intensity2 : 0, weights);
        }
    }

    public void ReleaseTimelineOverride() => _isTimelineOverride = false;

    private void SetActive(ShapeKey? activeKey, float value, float seconds, MoveMethod moveMethod, Curve? timeCurve)
    {
        if (seconds < 0)
            return;
        _activeKey = activeKey;
        foreach (ShapeKey key in shapeKeys)
        {
            // Without a matching key, activeKey is null and the whole group moves to 0.
            key.targetValue = key == activeKey ? value : 0;
            // Starting from the present value avoids a jump when a transition is interrupted: a
            // key caught at 50 on its way to 100 goes on from 50.
            key.ResetInitialValue();
        }
        _transition = Transition.Start(seconds, moveMethod, timeCurve);
    }
}
