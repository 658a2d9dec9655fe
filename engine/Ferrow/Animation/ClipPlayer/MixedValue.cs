using System.Numerics;

namespace Ferrow;

/// <summary>
/// One animated property of one object while a <see cref="ClipMixer"/> works on it: a number in X, or a whole rotation.
/// Weights that sum to less than 1 leave room for the rest value: what the property was when clips began to move it. When the
/// last clip stops, the property stays as it was last shown, without the additive share.
/// </summary>
internal sealed class MixedValue(AnimatedPart part, ClipProperty property)
{
    private Vector4 _rest;
    private Vector4 _value;
    private Vector4 _withoutAdditive;
    private Vector4 _layerSum;
    private float _layerWeight;
    private bool _isMoved;
    private bool _wasMoved;

    public AnimatedPart Part => part;

    private bool IsRotation => property == ClipProperty.RotationX;

    /// <summary>A rotation is read from four channels in a row, beginning with the one given.</summary>
    public Vector4 Sample(Clip clip, int channel, float time)
    {
        Vector4 sample = default;
        for (int i = 0; i < (IsRotation ? 4 : 1); i++)
            sample[i] = clip.Channels[channel + i].Curve.At(time);
        return IsRotation ? Vector4.Normalize(sample) : sample;
    }

    public void Mix(Vector4 sample, float weight)
    {
        Begin();
        _layerSum += OnSideOf(_layerSum, sample) * weight;
        _layerWeight += weight;
    }

    public void EndLayer()
    {
        if (_layerWeight <= 0)
            return;
        Vector4 mean = _layerSum / _layerWeight;
        float cover = MathF.Min(_layerWeight, 1);
        _value = Vector4.Lerp(_value, OnSideOf(_value, mean), cover);
        _withoutAdditive = Vector4.Lerp(_withoutAdditive, OnSideOf(_withoutAdditive, mean), cover);
        _layerSum = Vector4.Zero;
        _layerWeight = 0;
    }

    public void Add(Vector4 firstFrame, Vector4 sample, float weight)
    {
        Begin();
        if (!IsRotation)
        {
            _value += (sample - firstFrame) * weight;
            return;
        }

        // The weight is not clamped: above 1 it exaggerates the turn, as it does a number.
        Quaternion difference = Quaternion.Conjugate(firstFrame.AsQuaternion()) * sample.AsQuaternion();
        _value = (_value.AsQuaternion() * Quaternion.Slerp(Quaternion.Identity, difference, weight)).AsVector4();
    }

    public void Write()
    {
        if ((_isMoved || _wasMoved) && !part.IsGone)
        {
            Vector4 value = _isMoved ? _value : _withoutAdditive;
            if (IsRotation)
                part.Transform.LocalRotation = value.AsQuaternion();
            else
                part.Set(property, value.X);
        }
        _wasMoved = _isMoved;
        _isMoved = false;
    }

    /// <summary>Of the two quaternions of a rotation, the one from which the mix takes the short way.</summary>
    private Vector4 OnSideOf(Vector4 other, Vector4 value) => IsRotation && Vector4.Dot(other, value) < 0 ? -value : value;

    private void Begin()
    {
        if (_isMoved)
            return;
        _isMoved = true;
        if (!_wasMoved)
            _rest = IsRotation ? part.Transform.LocalRotation.AsVector4() : new Vector4(part.Get(property), 0, 0, 0);
        _value = _rest;
        _withoutAdditive = _rest;
    }
}
