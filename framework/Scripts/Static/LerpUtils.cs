/*
 * Moves a value towards a target over several frames, easing out or at an even pace. ValueLerp
 * holds the transition's state and timing, while the nested subclasses supply only comparison and
 * mixing for their type. Because that state lives in the instance, each value being eased needs
 * its own, and the owner passes the last result back in as the current value.
 */
namespace TLW;

/// <summary>
/// Eases a value towards a target, for owners that call <c>Update</c> every frame. One transition takes 2 / speed seconds; a
/// change of target or speed starts a new one from the current value.
/// </summary>
public static class LerpUtils
{
    public sealed class FloatLerp(bool linearMotion = false) : ValueLerp<float>(linearMotion)
    {
        protected override bool Same(float a, float b) => Maths.Same(a, b);

        protected override float Mix(float from, float to, float share) => Maths.Lerp(from, to, share);
    }

    public sealed class Vector2Lerp(bool linearMotion = false) : ValueLerp<Vector2>(linearMotion)
    {
        protected override bool Same(Vector2 a, Vector2 b) => Maths.Same(a, b);

        protected override Vector2 Mix(Vector2 from, Vector2 to, float share) => Vector2.Lerp(from, to, share);
    }

    public sealed class Vector3Lerp(bool linearMotion = false) : ValueLerp<Vector3>(linearMotion)
    {
        protected override bool Same(Vector3 a, Vector3 b) => Maths.Same(a, b);

        protected override Vector3 Mix(Vector3 from, Vector3 to, float share) => Vector3.Lerp(from, to, share);
    }

    public sealed class QuaternionLerp(bool linearMotion = false, bool useSlerp = false) : ValueLerp<Quaternion>(linearMotion)
    {
        protected override bool Same(Quaternion a, Quaternion b) => Maths.Same(a, b);

        protected override Quaternion Mix(Quaternion from, Quaternion to, float share) =>
            useSlerp ? Maths.Slerp(from, to, share) : Maths.Lerp(from, to, share);
    }

    public abstract class ValueLerp<T>(bool linearMotion)
        where T : struct
    {
        private bool _isRunning;
        private float _moveSpeed;
        private float _percentageComplete;
        private T _startValue;
        private T _targetValue;

        /// <summary>This frame's value on the way from <paramref name="current"/> to the target.</summary>
        public T Update(T current, T newTarget, float newMoveSpeed)
        {
            // Checked before Begin, so a value already at its target starts no transition, and a
            // running one ends exactly on the target.
            if (Same(current, newTarget))
                return End(current, newTarget);

            // Restarting resets progress to 0, so a target that changes every frame keeps the
            // motion in its first step.
            bool isUnchanged = _isRunning && Same(_targetValue, newTarget) && Maths.Same(_moveSpeed, newMoveSpeed);
            if (!isUnchanged)
                Begin(current, newTarget, newMoveSpeed);

            // With speed 4 and a frame of 0.1 seconds this adds 0.2, so the target is reached
            // after 0.5 seconds.
            _percentageComplete += Time.Delta * _moveSpeed * 0.5f;
            if (_percentageComplete >= 1)
                return End(current, _targetValue);

            // Without linearMotion the value starts fast and slows down: at half the time the
            // share is 1 - 0.5 * 0.5 = 0.75.
            float left = 1 - _percentageComplete;
            float share = linearMotion ? _percentageComplete : 1 - left * left;
            // Mixes from the stored start, not from current, because the share counts the whole
            // way; using current would apply earlier progress twice.
            return Mix(_startValue, _targetValue, Math.Clamp(share, 0, 1));
        }

        /// <summary>Ends a running transition at its target; otherwise returns the current value.</summary>
        public T End(T current, T target)
        {
            if (!_isRunning)
                return current;
            _isRunning = false;
            return target;
        }

        /// <summary>
        /// Drops the transition without moving the value; the next Update begins afresh from the
        /// current value it is given.
        /// </summary>
        public void Reset() => _isRunning = false;

        /// <summary>
        /// Decides both whether the value has arrived and whether the target has changed.
        /// </summary>
        protected abstract bool Same(T a, T b);
        protected abstract T Mix(T from, T to, float share);

        private void Begin(T start, T target, float moveSpeed)
        {
            _startValue = start;
            _targetValue = target;
            _moveSpeed = moveSpeed;
            _percentageComplete = 0;
            _isRunning = true;
        }
    }
}
