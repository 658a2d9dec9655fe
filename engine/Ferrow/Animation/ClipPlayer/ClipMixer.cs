/*
 * Builds one pose per call to Show from the states that are enabled and have weight. They are
 * ordered by layer, and each layer's clips are sampled into MixedValue accumulators, ordinary
 * clips before additive ones. Objects receive their numbers and rotations only after the top layer
 * is done, while sprites are set during sampling. A clip's channels are bound to accumulators when
 * it is first sampled, and clips that move the same property of the same path share one, which is
 * how they mix.
 */
namespace Ferrow;

/// <summary>Mixes the playing clips of a <see cref="ClipPlayer"/>, layer by layer, and writes the pose to the objects.</summary>
internal sealed class ClipMixer(ClipPlayer player)
{
    /// <summary>
    /// Null marks a path without an object, so the search and its warning happen once per path.
    /// </summary>
    private readonly Dictionary<string, AnimatedPart?> _parts = [];
    private readonly Dictionary<(string Path, ClipProperty Property), MixedValue> _valuesByChannel = [];
    private readonly List<MixedValue> _values = [];
    private readonly List<ClipState> _shown = []; // by layer, lowest first

    public void Show(List<ClipState> states)
    {
        CollectShown(states);
        for (int first = 0, end; first < _shown.Count; first = end)
        {
            end = first + 1;
            while (end < _shown.Count && _shown[end].Layer == _shown[first].Layer)
                end++;
            MixLayer(first, end);
        }
        // Values that no clip touched in this pass are included: Write then settles a value whose
        // clips have just stopped and clears its moved flag.
        foreach (MixedValue value in _values)
            value.Write();
    }

    private void CollectShown(List<ClipState> states)
    {
        _shown.Clear();
        foreach (ClipState state in states)
        {
            if (state is not { Enabled: true, Weight: > 0 })
                continue;
            // Searching from the end keeps states of equal layer in their given order: layers 1,
            // 0, 1 become 0, 1, 1 with the two 1s unswapped. For sprites that order decides which
            // clip wins.
            int place = _shown.Count;
            while (place > 0 && _shown[place - 1].Layer > state.Layer)
                place--;
            _shown.Insert(place, state);
        }
    }

    private void MixLayer(int first, int end)
    {
        for (int i = first; i < end; i++)
            if (!_shown[i].IsAdditive)
                Sample(_shown[i]);
        // Must run before the additive clips, or the layer's mean would cover their share. Weights
        // 0.5 and 0.25 cover 0.75 of what lies below.
        foreach (MixedValue value in _values)
            value.EndLayer();
        for (int i = first; i < end; i++)
            if (_shown[i].IsAdditive)
                Sample(_shown[i]);
    }

    private void Sample(ClipState state)
    {
        Clip clip = state.Clip;
        Binding binding = state.Binding ??= Bind(clip);
        float time = state.ClipTime;
        for (int i = 0; i < binding.Values.Length; i++)
        {
            // The index is shared with the clip's channels; null means a missing object or a
            // rotation component read through RotationX.
            if (binding.Values[i] is not { } value || !IsAnimatedBy(state, value.Part))
                continue;
            if (state.IsAdditive)
                value.Add(value.Sample(clip, i, 0), value.Sample(clip, i, time), state.Weight);
            else
                value.Mix(value.Sample(clip, i, time), state.Weight);
        }

        // Sprites cannot be mixed: the last clip with at least half its weight decides.
        for (int i = 0; i < binding.Sprites.Length && state.Weight >= 0.5f; i++)
            if (binding.Sprites[i] is { } part && IsAnimatedBy(state, part))
                part.Sprite = clip.Parts[i].FrameAt(time);
    }

    private static bool IsAnimatedBy(ClipState state, AnimatedPart part)
    {
        if (part.IsGone)
            return false;
        foreach (Transform bone in state.Bones)
            if (part.Transform.IsUnder(bone))
                return true;
        // Reached when no bone matched, so only an empty mask lets the part through.
        return state.Bones.Count == 0;
    }

    private Binding Bind(Clip clip) =>
        new(
            Array.ConvertAll(clip.Channels, channel => FindValue(clip, channel)),
            [.. clip.Parts.Select(part => part.Frames.Count > 0 ? FindPart(clip, part.Path) : null)]
        );

    private MixedValue? FindValue(Clip clip, ClipChannel channel)
    {
        // A rotation is mixed as a whole, under its first channel.
        if (channel.Property is > ClipProperty.RotationX and <= ClipProperty.RotationW)
            return null;
        if (_valuesByChannel.TryGetValue((channel.Path, channel.Property), out MixedValue? value))
            return value;
        if (FindPart(clip, channel.Path) is not { } part)
            return null;
        value = new MixedValue(part, channel.Property);
        _valuesByChannel[(channel.Path, channel.Property)] = value;
        _values.Add(value);
        return value;
    }

    private AnimatedPart? FindPart(Clip clip, string path)
    {
        if (_parts.TryGetValue(path, out AnimatedPart? part))
            return part;
        part = AnimatedPart.Find(player.Transform, path);
        if (part is null)
            Log.Warning($"{player.Name}: the clip \"{clip.Name}\" moves \"{path}\", and there is no such object.", player);
        return _parts[path] = part;
    }

    /// <summary>The targets of a clip: one for each of its channels, and one for each of its parts that has sprite frames.</summary>
    internal sealed record Binding(MixedValue?[] Values, AnimatedPart?[] Sprites);
}
