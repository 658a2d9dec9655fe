namespace Ferrow;

/// <summary>A state of a layer: its clip, its length, and the behaviours that run when it is entered.</summary>
internal sealed class ControllerState
{
    public string Name = "";
    public Clip? Clip;

    /// <summary>Seconds; the clip's own, or 1 without a clip, when left out.</summary>
    public float? Length;
    public float Speed = 1;

    /// <summary>Defaults to the clip's setting.</summary>
    public bool? Loop;
    public List<StateBehaviour> Behaviours = [];
    public List<ControllerTransition> Transitions = [];

    internal int Hash { get; private set; }
    internal bool IsLooping => Loop ?? Clip?.Wrap == WrapMode.Loop;

    /// <summary>The duration in seconds at its speed; at speed 0, its plain length.</summary>
    internal double Seconds { get; private set; }

    /// <summary>The clip's curve for each of the controller's channels, or null.</summary>
    internal Curve?[] Curves { get; private set; } = [];

    /// <summary>The clip's sprite sequence for each of the controller's sprite paths, or null.</summary>
    internal ClipPart?[] SpriteParts { get; private set; } = [];

    internal void Prepare(IReadOnlyList<(string Path, ClipProperty Property)> channels, IReadOnlyList<string> spritePaths)
    {
        Hash = Animator.Hash(Name);
        float length = Length ?? Clip?.Length ?? 1;
        if (length <= 0)
            length = 1;
        Seconds = Speed > 0 ? length / Speed : length;
        Curves = [.. channels.Select(channel => Clip?.Channels.LastOrDefault(it => (it.Path, it.Property) == channel)?.Curve)];
        SpriteParts =
        [
            .. spritePaths.Select(path => Clip?.Parts.LastOrDefault(part => part.Path == path && part.Frames.Count > 0)),
        ];
    }
}
