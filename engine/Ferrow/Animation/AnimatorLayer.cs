using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>
/// One layer of an animator: the current state, the states still fading out, and the pending request. Requests are applied in
/// <see cref="Update"/>; the last one wins.
/// </summary>
internal sealed class AnimatorLayer(Animator animator, int index, ControllerLayer definition)
{
    private readonly List<PlayingState> _playing = []; // oldest first: each is blended over those before it
    private readonly Dictionary<ControllerState, StateBehaviour[]> _behaviours = [];
    private Request? _request;

    public ControllerLayer Definition => definition;
    public float Weight { get; set; } = definition.Weight;

    /// <summary>The current state; during a cross-fade, still the old one.</summary>
    public AnimatorState Current =>
        _playing.Count switch
        {
            0 => new PlayingState(definition.States[0], 0, 0).Describe(),
            1 => _playing[0].Describe(),
            _ => _playing[^2].Describe(),
        };

    public AnimatorState? Next => _playing.Count > 1 ? _playing[^1].Describe() : null;

    /// <summary>Requests a state without restarting it if it is already playing.</summary>
    public void Keep(ControllerState state)
    {
        if (_request?.State == state)
            return;
        if (_playing.Count > 1 && _playing[^1].State != state && _playing[^2].State == state)
            _playing.RemoveAt(_playing.Count - 1);
        _request = _playing.Count > 0 && _playing[^1].State == state ? null : new Request(state, 0, 0);
    }

    /// <summary>Requests a state, restarting it if it is already playing.</summary>
    /// <param name="blend">The cross-fade's duration, as a fraction of the old state's length.</param>
    public void Enter(ControllerState state, double time, float blend) => _request = new Request(state, time, blend);

    /// <summary>Advances time, takes a transition whose conditions hold, and applies the pending request.</summary>
    public void Update(double seconds)
    {
        foreach (ref PlayingState playing in CollectionsMarshal.AsSpan(_playing))
            playing.Advance(seconds);
        int covering = _playing.Count - 1;
        while (covering > 0 && _playing[covering].Weight < 1)
            covering--;
        if (covering > 0)
            _playing.RemoveRange(0, covering);

        if (_playing.Count == 0)
            _request ??= new Request(definition.States[0], 0, 0);
        else if (_playing.Count == 1)
            _request ??= FindTransition(_playing[0]);
        if (_request is not { } request)
            return;
        _request = null;
        Begin(request);
    }

    /// <summary>Sends the animation events that the current clip has reached.</summary>
    public void SendEvents()
    {
        // An event handler may change the state, so the newest one is looked up again each time.
        for (
            int left = EventSchedule<ClipEvent>.MaxPerFrame;
            left > 0 && _playing.Count > 0 && CollectionsMarshal.AsSpan(_playing)[^1].TakeEvent() is { } due;
            left--
        )
            animator.GameObject.Send(due.Send, due.Argument);
    }

    public bool Moves(int channel)
    {
        if (Weight <= 0)
            return false;
        foreach (ref PlayingState playing in CollectionsMarshal.AsSpan(_playing))
            if (playing.State.Curves[channel] is not null)
                return true;
        return false;
    }

    /// <summary>Blends this layer's value of a channel over the result of the layers below.</summary>
    public float Blend(int channel, float below)
    {
        float value = below;
        foreach (ref PlayingState playing in CollectionsMarshal.AsSpan(_playing))
            value = Maths.Lerp(value, playing.State.Curves[channel]?.At(playing.ClipTime) ?? below, playing.Cover);
        return Maths.Lerp(below, value, Weight);
    }

    /// <summary>How far the states carried the root bone in the last update, mixed as their poses are.</summary>
    public RootMotion GetRootMotion(in RootBone bone)
    {
        RootMotion motion = RootMotion.None;
        foreach (ref PlayingState playing in CollectionsMarshal.AsSpan(_playing))
            motion = RootMotion.Lerp(motion, playing.GetRootMotion(bone), playing.Cover);
        return motion;
    }

    /// <summary>An object's sprite. Sprites cannot be blended, so the newest state decides.</summary>
    public Sprite? SpriteOf(int index) =>
        Weight >= 0.5f && _playing.Count > 0 ? _playing[^1].State.SpriteParts[index]?.FrameAt(_playing[^1].ClipTime) : null;

    private void Begin(Request request)
    {
        // A cross-fade that still has no weight is dropped.
        if (_playing.Count > 1 && _playing[^1].Weight <= 0)
            _playing.RemoveAt(_playing.Count - 1);
        double fade = _playing.Count > 0 ? request.Blend * _playing[^1].State.Seconds : 0;
        if (fade <= 0)
            _playing.Clear();
        var state = new PlayingState(request.State, request.Time, fade);
        state.Begin();
        _playing.Add(state);

        if (request.State.Behaviours.Count == 0)
            return;
        if (!_behaviours.TryGetValue(request.State, out StateBehaviour[]? behaviours))
            _behaviours[request.State] = behaviours = [.. request.State.Behaviours.Select(Types.Clone)];
        foreach (StateBehaviour behaviour in behaviours)
        {
            try
            {
                behaviour.OnEnter(animator, state.Describe(), index);
            }
            catch (Exception exception)
            {
                Log.Error(exception, animator);
            }
        }
    }

    private Request? FindTransition(in PlayingState playing)
    {
        foreach (ControllerTransition transition in playing.State.Transitions)
        {
            if (playing.Time < transition.Earliest || !AllHold(transition.When))
                continue;
            foreach (ControllerCondition condition in transition.When)
                if (animator.Parameters[condition.Index] is { Kind: ParameterKind.Trigger } trigger)
                    trigger.Bool = false;
            return new Request(transition.Target, 0, transition.Blend);
        }
        return null;
    }

    private bool AllHold(List<ControllerCondition> conditions)
    {
        foreach (ControllerCondition condition in conditions)
            if (!condition.Holds(animator.Parameters[condition.Index].Value))
                return false;
        return true;
    }

    private readonly record struct Request(ControllerState State, double Time, float Blend);
}
