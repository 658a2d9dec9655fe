/*
 * Has its object destroyed after lifeTime and, until then, eases the local scale each frame from
 * the one it had in OnReady to endScale.
 */
namespace TLW;

/// <summary>Marks the destination of a click, then shrinks and disappears.</summary>
public class ClickMarker : Component
{
    public float lifeTime = 0.5f;
    public Vector3 endScale;

    private float _startTime;
    private Vector3 _startScale;

    public override void OnReady()
    {
        GameObject.Destroy(lifeTime);
        _startTime = Time.Now;
        _startScale = Transform.LocalScale;
    }

    public override void OnUpdate()
    {
        // Without a positive duration there is nothing to interpolate over.
        if (lifeTime <= 0)
            return;
        float share = Math.Clamp(TaleGame.Interpolate(_startTime, lifeTime, MoveMethod.EaseIn), 0, 1);
        Transform.LocalScale = Vector3.Lerp(_startScale, endScale, share);
    }
}
