namespace Ferrow;

/// <summary>One of the states of a layer: what moves in it, for how long, and what happens when it is entered.</summary>
internal sealed class ControllerState
{
    public string Name = "";
    public Clip? Clip;

    /// <summary>Seconds; the clip's own, or 1 without a clip, when left out.</summary>
    public float? Length;
    public float Speed = 1;

    /// <summary>As the clip does when left out.</summary>
    public bool? Loop;
    public List<StateBehaviour> Behaviours = [];
    public List<ControllerTransition> Transitions = [];

    internal int Hash { get; private set; }
    internal bool IsLooping => Loop ?? Clip?.Wrap == WrapMode.Loop;

    /// <summary>How many seconds it takes at its speed; one that stands still has its length all the same.</summary>
    internal double Seconds { get; private set; }

    /// <summary>For each of the controller's channels the clip's curve, where it has one.</summary>
    internal Curve?[] Curves { get; private set; } = [];

    /// <summary>For each of the controller's pictures the clip's frames, where it has some.</summary>
    internal ClipPart?[] Pictures { get; private set; } = [];

    internal void Prepare(IReadOnlyList<(string Path, ClipProperty Property)> channels, IReadOnlyList<string> pictures)
    {
        Hash = Animator.Hash(Name);
        float length = Length ?? Clip?.Length ?? 1;
        if (length <= 0)
            length = 1;
        Seconds = Speed > 0 ? length / Speed : length;
        Curves = [.. channels.Select(channel => Clip?.Channels.LastOrDefault(it => (it.Path, it.Property) == channel)?.Curve)];
        Pictures = [.. pictures.Select(path => Clip?.Parts.LastOrDefault(part => part.Path == path && part.Frames.Count > 0))];
    }
}
