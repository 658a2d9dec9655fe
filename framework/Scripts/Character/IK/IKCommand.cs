/*
 * Tracks one hand target's blend as a time that Update moves forward while the command is active
 * and backward after Deactivate. The weight comes from sampling the curve at that progress. The
 * owner removes the command once IsReadyToDestroy is true. Target and curve can also be written to
 * text and restored through the target's constant ID.
 */
namespace TLW;

/// <summary>
/// An inverse kinematics (IK) target for a hand: it blends in along a curve, holds while active, and blends out.
/// </summary>
public class IKCommand
{
    private readonly Transform _targetTransform;
    private readonly Curve _transitionCurve;
    /// <summary>
    /// Starts as the curve's length, but Deactivate can replace it, so it may differ from the
    /// length of the curve that shapes the weight.
    /// </summary>
    private float _transitionDuration;
    private float _transitionTime;

    public IKCommand(Transform targetTransform, Curve transitionCurve, bool onInstantly)
    {
        _targetTransform = targetTransform;
        _transitionCurve = transitionCurve;
        _transitionDuration = GetCurveDuration(transitionCurve);
        _transitionTime = onInstantly ? _transitionDuration : 0;
        ActualWeight = onInstantly ? 1 : 0;
    }

    public bool IsActive { get; private set; } = true;

    /// <summary>The blend weight, shaped by the curve.</summary>
    public float ActualWeight { get; private set; }

    /// <summary>The linear progress of the blend. With a duration of zero it switches at once.</summary>
    public float ProportionAlong
    {
        get
        {
            if (_transitionDuration > 0)
                return _transitionTime / _transitionDuration;
            return IsActive ? 1 : 0;
        }
    }

    public Vector3 Position => _targetTransform.Position;
    public Quaternion Rotation => _targetTransform.Rotation;
    public bool IsInTransition => ActualWeight < 1;
    /// <summary>
    /// A fresh command can also have zero weight, hence the test for inactivity. A lost target ends
    /// the command at any weight.
    /// </summary>
    public bool IsReadyToDestroy => !_targetTransform.Alive() || (!IsActive && ActualWeight <= 0);

    public bool HasTarget(Transform target) => _targetTransform == target;

    public void Update(float deltaTime)
    {
        // Time runs backward after deactivation, so the blend-out retraces the curve from wherever
        // the blend stood.
        _transitionTime = Math.Clamp(_transitionTime + (IsActive ? deltaTime : -deltaTime), 0, _transitionDuration);
        // Progress is rescaled to the curve's own length: with a 2 s curve and a blend-out of 0.5
        // s, 0.4 s remaining is progress 0.8, sampled at 1.6 s.
        ActualWeight =
            _transitionDuration > 0
                ? Math.Clamp(_transitionCurve.At(ProportionAlong * GetCurveDuration(_transitionCurve)), 0, 1)
                : ProportionAlong;
    }

    /// <summary>Blends out, over the duration of the given curve or else its own.</summary>
    public void Deactivate(Curve? deactivationCurve = null)
    {
        if (deactivationCurve != null)
        {
            // Read before the duration changes, so that progress does not jump: 1 s of 2 s is 0.5,
            // which becomes 0.25 s of a 0.5 s duration. The given curve supplies only its length,
            // not its shape.
            float proportion = ProportionAlong;
            _transitionDuration = GetCurveDuration(deactivationCurve);
            _transitionTime = proportion * _transitionDuration;
        }
        IsActive = false;
    }

    public string GetSaveData()
    {
        int id = _targetTransform.OrNull()?.GameObject.Get<ConstantID>()?.constantID ?? 0;
        if (id == 0)
            TLWDebug.LogWarning(
                $"Cannot save IK target {_targetTransform.Name} because it has no Constant ID component.",
                _targetTransform
            );
        // An ID of 0 is still written, and LoadData rejects it. Of each key, only time and value
        // are kept.
        return $"{SaveText.Of(id)}:{CurveToString(_transitionCurve)}";
    }

    /// <summary>Restores a saved command at full weight; null if its target no longer exists.</summary>
    public static IKCommand? LoadData(string data)
    {
        if (data.Split(':') is not [var number, var keys] || !SaveText.TryInt(number, out int id) || id == 0)
            return null;
        if (ConstantID.GetComponent(id) is not { } target)
        {
            TLWDebug.LogWarning($"Could not find IK target with Constant ID = {id}");
            return null;
        }
        return StringToCurve(keys) is { } curve ? new IKCommand(target.Transform, curve, onInstantly: true) : null;
    }

    /// <summary>
    /// The last key's time, not the span between keys: keys at 0.5 and 2 give 2. This relies on the
    /// keys being in time order; a null or empty curve gives 0.
    /// </summary>
    public static float GetCurveDuration(Curve? curve) => curve is { Keys: [.., var last] } ? MathF.Max(last.Time, 0) : 0;

    public static string CurveToString(Curve curve) =>
        string.Join('#', curve.Keys.Select(static key => $"{SaveText.Of(key.Time)},{SaveText.Of(key.Value)}"));

    public static Curve? StringToCurve(string text)
    {
        Curve curve = new();
        foreach (string key in text.Split('#'))
        {
            // A malformed key is skipped, and the remaining ones still form the curve.
            if (
                key.Split(',') is [var time, var value]
                && SaveText.TryFloat(time, out float t)
                && SaveText.TryFloat(value, out float v)
            )
            {
                curve.Keys.Add(new CurveKey(t, v));
            }
        }
        return curve.Keys.Count > 0 ? curve : null;
    }
}
