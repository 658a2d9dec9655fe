using System.Numerics;

namespace Ferrow;

/// <summary>
/// One animated property of one object while a <see cref="ClipMixer"/> works on it. Weights that sum to less than 1 leave room
/// for the rest value: what the property was when clips began to move it. When the last clip stops, the property stays as it
/// was last shown, without the additive share.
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

    public Vector4 Sample(Clip clip, int channel, float time) => new(clip.Channels[channel].Curve.At(time), 0, 0, 0);

    public void Mix(Vector4 sample, float weight)
    {
        Begin();
        _layerSum += sample * weight;
        _layerWeight += weight;
    }

    public void EndLayer()
    {
        if (_layerWeight <= 0)
            return;
        Vector4 mean = _layerSum / _layerWeight;
        float cover = MathF.Min(_layerWeight, 1);
        _value = Vector4.Lerp(_value, mean, cover);
        _withoutAdditive = Vector4.Lerp(_withoutAdditive, mean, cover);
        _layerSum = Vector4.Zero;
        _layerWeight = 0;
    }

    public void Add(Vector4 firstFrame, Vector4 sample, float weight)
    {
        Begin();
        _value += (sample - firstFrame) * weight;
    }

    public void Write()
    {
        if ((_isMoved || _wasMoved) && !part.IsGone)
            part.Set(property, (_isMoved ? _value : _withoutAdditive).X);
        _wasMoved = _isMoved;
        _isMoved = false;
    }

    private void Begin()
    {
        if (_isMoved)
            return;
        _isMoved = true;
        if (!_wasMoved)
            _rest = new Vector4(part.Get(property), 0, 0, 0);
        _value = _rest;
        _withoutAdditive = _rest;
    }
}
