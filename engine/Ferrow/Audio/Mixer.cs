namespace Ferrow;

/// <summary>
/// An audio mixer: a tree of groups (buses) between the sources and the output. Snapshots set every group's volume and effects
/// and can be blended; a named level is an extra gain on top, for the player's options.
/// </summary>
public sealed class Mixer : FerrowObject
{
    /// <summary>-80 dB and below is silence.</summary>
    internal const float Silence = -80;

    private readonly MixerFile _file;
    private readonly MixerGroup[] _groups; // parents before children
    private readonly MixerSnapshot[] _snapshots;
    private readonly GroupSettings[] _from;
    private readonly GroupSettings[] _to;
    private readonly GroupSettings[] _now;
    private float _moveSeconds;
    private float _movedSeconds;

    internal Mixer(string name, MixerFile file)
    {
        Name = name;
        _file = file;
        _groups = new MixerGroup[file.Groups.Count];
        for (int i = 0; i < _groups.Length; i++)
        {
            string parent = file.Groups[i].Parent;
            MixerGroup? above = Array.Find(_groups, group => group?.Name == parent);
            if (parent.Length > 0 && above is null)
                throw new InvalidDataException(
                    $"groups[{i}].parent: no group called \"{parent}\" stands before \"{file.Groups[i].Name}\""
                );
            _groups[i] = new MixerGroup(this, file.Groups[i].Name, above);
        }
        foreach ((string level, string group) in file.Levels)
            Check($"levels.{level}", group);
        foreach (MixerFile.Snapshot snapshot in file.Snapshots)
        foreach (string group in snapshot.Groups.Keys)
            Check($"snapshots: {snapshot.Name}", group);
        Snapshots = [.. file.Snapshots.Select(static snapshot => snapshot.Name)];
        _snapshots = [.. Snapshots.Select(snapshot => new MixerSnapshot(this, snapshot))];
        _to = new GroupSettings[_groups.Length];
        Array.Fill(_to, GroupSettings.Neutral);
        if (file.Snapshots.Count > 0)
            Blend([file.Snapshots[0].Name], [1], _to);
        _from = (GroupSettings[])_to.Clone();
        _now = (GroupSettings[])_to.Clone();
        GameRun.Current.Sound.Add(this);
    }

    /// <summary>The snapshots' names; the first is active at the start.</summary>
    public IReadOnlyList<string> Snapshots { get; }

    internal IReadOnlyList<MixerGroup> Groups => _groups;

    /// <summary>The group of this name, or null.</summary>
    public MixerGroup? Find(string group) => Array.Find(_groups, it => it.Name == group);

    /// <summary>The snapshot of this name, or null.</summary>
    public MixerSnapshot? FindSnapshot(string snapshot) => Array.Find(_snapshots, it => it.Name == snapshot);

    /// <summary>A named level in decibels; null when there is none of that name.</summary>
    public float? GetLevel(string parameter) => LevelOf(parameter)?.Level;

    /// <summary>Sets a named level; false when there is none of that name.</summary>
    public bool SetLevel(string parameter, float decibels)
    {
        if (LevelOf(parameter) is not { } group)
            return false;
        group.Level = decibels;
        return true;
    }

    /// <summary>Blends from the current mix to a snapshot, in real time.</summary>
    public bool MoveTo(string snapshot, float seconds) => MoveTo([snapshot], [1], seconds);

    /// <summary>Blends to a weighted mix of snapshots.</summary>
    public bool MoveTo(ReadOnlySpan<string> snapshots, ReadOnlySpan<float> weights, float seconds)
    {
        if (!Blend(snapshots, weights, _to))
            return false;
        _now.CopyTo(_from, 0);
        _moveSeconds = seconds;
        _movedSeconds = 0;
        if (seconds <= 0)
            _to.CopyTo(_now, 0);
        return true;
    }

    /// <summary>Clears the groups' buffers for a new block and advances the snapshot blend.</summary>
    internal void Begin(int length)
    {
        if (_movedSeconds < _moveSeconds)
        {
            _movedSeconds += length / 2 / (float)SoundSystem.Rate;
            float share = Math.Min(1, _movedSeconds / _moveSeconds);
            for (int i = 0; i < _now.Length; i++)
                _now[i] = GroupSettings.Lerp(_from[i], _to[i], share);
        }
        for (int i = 0; i < _groups.Length; i++)
            _groups[i].Begin(_now[i], length);
    }

    /// <summary>Mixes every group into its parent, and the root groups into the output.</summary>
    internal void Finish(SoundBus output)
    {
        for (int i = _groups.Length - 1; i >= 0; i--)
            _groups[i].Finish(output);
    }

    private void Check(string place, string group)
    {
        if (Find(group) is null)
            throw new InvalidDataException($"{place}: no group is called \"{group}\"");
    }

    private MixerGroup? LevelOf(string parameter) => _file.Levels.TryGetValue(parameter, out string? group) ? Find(group) : null;

    private bool Blend(ReadOnlySpan<string> snapshots, ReadOnlySpan<float> weights, GroupSettings[] into)
    {
        float total = 0;
        foreach (string name in snapshots)
            if (!Snapshots.Contains(name))
                return false;
        foreach (float weight in weights)
            total += weight;
        if (total <= 0)
            return false;

        for (int i = 0; i < _groups.Length; i++)
        {
            GroupSettings sum = default;
            for (int j = 0; j < snapshots.Length; j++)
            {
                string name = snapshots[j];
                MixerFile.Snapshot snapshot = _file.Snapshots.Find(it => it.Name == name)!;
                sum += snapshot.Groups.GetValueOrDefault(_groups[i].Name, GroupSettings.Neutral) * (weights[j] / total);
            }
            into[i] = sum;
        }
        return true;
    }
}
