namespace Ferrow;

/// <summary>The pairs of colliders that pass through each other.</summary>
internal sealed class IgnoredPairs<T>
    where T : Component
{
    private readonly HashSet<(T A, T B)> _pairs = [];

    /// <summary>The one order in which a pair is stored.</summary>
    public static (T, T) Ordered(T a, T b) => a.Sequence < b.Sequence ? (a, b) : (b, a);

    /// <summary>True when it changed anything.</summary>
    public bool Set(T a, T b, bool isIgnored) => isIgnored ? _pairs.Add(Ordered(a, b)) : _pairs.Remove(Ordered(a, b));

    public bool Contains(T a, T b) => _pairs.Count > 0 && _pairs.Contains(Ordered(a, b));

    public void ForgetDestroyed() => _pairs.RemoveWhere(static pair => pair.A.IsDestroyed || pair.B.IsDestroyed);
}
