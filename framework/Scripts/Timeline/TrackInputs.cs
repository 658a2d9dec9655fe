namespace TLW;

/// <summary>A clip that has weight in this frame, with its behaviour.</summary>
internal readonly record struct ActiveClip<T>(T Behaviour, float Weight, double Time, double Duration);

/// <summary>What the framework's tracks have in common: finding their bound component and their active clips.</summary>
internal static class TrackInputs
{
    private const float LeastWeight = 0.0001f;

    /// <summary>The bound component itself, or the one of that kind on the bound object.</summary>
    public static T? FindBound<T>(FerrowObject? binding)
        where T : Component => binding as T ?? (binding as GameObject ?? (binding as Component)?.GameObject)?.Get<T>();

    /// <summary>The first two valid clips with weight, in track order. A track blends no more than two.</summary>
    public static (ActiveClip<T>? First, ActiveClip<T>? Second) FindActive<T>(
        ReadOnlySpan<ClipInput> inputs,
        Predicate<T> isValid
    )
        where T : ClipBehaviour
    {
        ActiveClip<T>? first = null;
        foreach (ClipInput input in inputs)
        {
            if (input.Weight <= LeastWeight || input.Behaviour is not T behaviour || !isValid(behaviour))
                continue;
            ActiveClip<T> clip = new(behaviour, input.Weight, input.Time, input.Duration);
            if (first is not null)
                return (first, clip);
            first = clip;
        }
        return (first, null);
    }
}
