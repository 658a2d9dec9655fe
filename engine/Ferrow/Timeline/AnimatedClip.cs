namespace Ferrow;

/// <summary>A clip of an <see cref="AnimationTrack"/>, bound to an object.</summary>
internal sealed class AnimatedClip
{
    private readonly TrackClip _place;
    private readonly Clip? _clip;
    private readonly AnimatedPart?[] _parts = []; // of each channel
    private readonly AnimatedPart?[] _spriteTargets = []; // of each part of the clip
    private readonly float[] _before = []; // each channel's value when the clip began, to ease in from
    private double? _shown;

    public AnimatedClip(TrackClip place, GameObject target)
    {
        _place = place;
        _clip = Assets.Find<Clip>(place.Name);
        if (_clip is null)
        {
            Log.Warning($"There is no clip \"{place.Name}\" to move \"{target.Name}\".", target);
            return;
        }

        // Channels of one path share their part, which assembles a rotation from four of them.
        Dictionary<string, AnimatedPart?> byPath = _clip
            .Channels.Select(static channel => channel.Path)
            .Distinct()
            .ToDictionary(static path => path, path => AnimatedPart.Find(target.Transform, path));
        _parts = Array.ConvertAll(_clip.Channels, channel => byPath[channel.Path]);
        _spriteTargets =
        [
            .. _clip.Parts.Select(part => part.Frames.Count > 0 ? AnimatedPart.Find(target.Transform, part.Path) : null),
        ];
        _before = new float[_parts.Length];
    }

    /// <summary>
    /// Applies the clip at a time. Its final pose is applied only once, so that other code can move the object afterwards.
    /// </summary>
    public void Show(double time)
    {
        if (_clip is null)
            return;
        time = Math.Min(time, _place.Duration);
        if (time == _shown && time == _place.Duration)
            return;
        if (_shown is null || time < _shown)
            Begin();
        _shown = time;

        float weight = _place.WeightAt(time);
        float clipTime = (float)(_clip.Wrap == WrapMode.Loop && _clip.Length > 0 ? time % _clip.Length : time);
        for (int i = 0; i < _parts.Length; i++)
        {
            if (_parts[i] is not { IsGone: false } part)
                continue;
            ClipChannel channel = _clip.Channels[i];
            part.Set(channel.Property, Maths.Lerp(_before[i], channel.Curve.At(clipTime), weight));
        }
        for (int i = 0; i < _spriteTargets.Length; i++)
            if (_spriteTargets[i] is { IsGone: false } part && weight >= 0.5f)
                part.Sprite = _clip.Parts[i].FrameAt(clipTime);
    }

    /// <summary>Called when the timeline has been rewound to before the clip.</summary>
    public void Leave() => _shown = null;

    private void Begin()
    {
        for (int i = 0; i < _parts.Length; i++)
            if (_parts[i] is { IsGone: false } part)
                _before[i] = part.Get(_clip!.Channels[i].Property);
    }
}
