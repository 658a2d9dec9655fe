namespace Ferrow;

/// <summary>
/// Plays clips by name, without a state machine. Clips of one layer are mixed by their weights, a higher layer covers the lower
/// ones, and an additive clip adds its movement to what lies below it. The pose is written after the updates and coroutines.
/// </summary>
public class ClipPlayer : Component
{
    private const string QueuedSuffix = " - Queued Clone";

    private readonly List<ClipState> _states = [];
    private readonly List<ClipState> _queue = [];
    private ClipMixer? _mixer;

    /// <summary>The state of every added clip, playing or not, in the order they were added.</summary>
    public IReadOnlyList<ClipState> States => _states;

    /// <summary>Whether any clip plays or holds its last frame.</summary>
    public bool IsPlaying => _states.Exists(static state => state.Enabled);

    /// <summary>
    /// Adds a stopped state with default settings, in place of any state of that name. A state of the same clip keeps its
    /// weight, so that restarting a clip does not make the pose jump.
    /// </summary>
    public ClipState Add(Clip clip, string name)
    {
        ClipState? state = Find(name);
        if (state?.Clip == clip)
        {
            state.Reset();
            return state;
        }

        Remove(name);
        state = new ClipState(clip, name);
        _states.Add(state);
        return state;
    }

    /// <summary>Removes the state of that name, if there is one.</summary>
    public void Remove(string name)
    {
        if (Find(name) is not { } state)
            return;
        _states.Remove(state);
        _queue.Remove(state);
    }

    /// <summary>The state of that name, or null.</summary>
    public ClipState? Find(string name)
    {
        foreach (ClipState state in _states)
            if (state.Name == name)
                return state;
        return null;
    }

    /// <summary>Plays a clip at full weight from where it stands, and stops the other clips of its layer.</summary>
    public void Play(string name) => Blend(name, 0);

    /// <summary>
    /// Plays a copy of a clip, named with " - Queued Clone", once nothing else plays on its layer. The copy is removed when it
    /// has stopped.
    /// </summary>
    public void Queue(string name)
    {
        if (FindOrWarn(name) is not { } state)
            return;
        ClipState copy = state.Copy(name + QueuedSuffix);
        _states.Add(copy);
        _queue.Add(copy);
    }

    /// <summary>Fades a clip to a weight. A clip that reaches weight 0 stops.</summary>
    /// <param name="alone">A cross-fade: the other clips of its layer fade out in the same time.</param>
    public void Blend(string name, float seconds, float weight = 1, bool alone = true)
    {
        if (FindOrWarn(name) is { } state)
            Blend(state, seconds, weight, alone);
    }

    /// <summary>Stops and rewinds one clip, or all of them and the queue. The objects keep their last pose.</summary>
    public void Stop(string? name = null)
    {
        foreach (ClipState state in _states)
        {
            if (name is not null && state.Name != name)
                continue;
            state.Stop();
            _queue.Remove(state);
        }
    }

    /// <summary>Moves on by hand. With 0 it shows the present pose at once, without events.</summary>
    public void Advance(float seconds)
    {
        Move(seconds);
        if (seconds > 0)
            SendEvents();
        StopFinishedClips();
    }

    internal override void EngineEnable() => GameRun.Current.Animation.ClipPlayers.Join(this);

    internal override void EngineDisable() => GameRun.Current.Animation.ClipPlayers.Leave(this);

    internal void Update(Clock clock)
    {
        Move(clock.Delta);
        SendEvents();
        StopFinishedClips();
    }

    private void Blend(ClipState state, float seconds, float weight, bool alone)
    {
        state.Enabled |= weight > 0;
        state.FadeTo(weight, seconds);
        if (!alone)
            return;
        foreach (ClipState other in _states)
            if (other != state && other.Layer == state.Layer && other.Enabled)
                other.FadeTo(0, seconds);
    }

    private void Move(double seconds)
    {
        StartQueuedClips();
        foreach (ClipState state in _states)
            if (state.Enabled)
                state.Advance(seconds);
        _mixer ??= new ClipMixer(this);
        _mixer.Show(_states);
    }

    private void StartQueuedClips()
    {
        for (int i = 0; i < _queue.Count; i++)
        {
            if (IsLayerPlaying(_queue[i].Layer))
                continue;
            Blend(_queue[i], 0, 1, alone: true);
            _queue.RemoveAt(i--);
        }
    }

    private bool IsLayerPlaying(int layer)
    {
        foreach (ClipState state in _states)
            if (state.Enabled && state.Layer == layer)
                return true;
        return false;
    }

    private void SendEvents()
    {
        // By index: a receiver may add and remove clips.
        for (int i = 0; i < _states.Count; i++)
        {
            ClipState state = _states[i];
            for (int left = EventSchedule<ClipEvent>.MaxPerFrame; left > 0 && state.TakeEvent() is { } due; left--)
                GameObject.Send(due.Send, due.Argument);
        }
    }

    /// <summary>Called after the pose is written, so that a clip's last frame is shown before it stops.</summary>
    private void StopFinishedClips()
    {
        foreach (ClipState state in _states)
            if (state.IsFinished)
                state.Stop();
        for (int i = _states.Count - 1; i >= 0; i--)
            if (_states[i] is { IsCopy: true, Enabled: false } copy && !_queue.Contains(copy))
                _states.RemoveAt(i);
    }

    private ClipState? FindOrWarn(string name)
    {
        ClipState? state = Find(name);
        if (state is null)
            Log.Warning($"{Name}: the clip player has no clip called \"{name}\". Add it first.", this);
        return state;
    }
}
