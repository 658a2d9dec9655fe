using System.Runtime.CompilerServices;

namespace Ferrow;

/// <summary>
/// Assets that are about to be released: they are held by weak references until the garbage collector has found out which of them
/// are still in use. An asset survives if it, or one of its parts, is referenced elsewhere.
/// </summary>
internal sealed class ReleasingAssets
{
    private readonly Dictionary<(string File, Type Kind), WeakReference<Asset>> _assets = [];
    private readonly ConditionalWeakTable<FerrowObject, Asset> _owners = [];
    private readonly WeakReference _garbage = NewGarbage();

    public IReadOnlyCollection<(string File, Type Kind)> Keys => _assets.Keys;

    /// <summary>True once a full collection has ended.</summary>
    public bool IsDone => !_garbage.IsAlive;

    public void Add((string File, Type Kind) key, Asset asset)
    {
        foreach (FerrowObject part in asset.Parts.Append(asset.Whole!))
            _owners.AddOrUpdate(part, asset);
        _assets.Add(key, new WeakReference<Asset>(asset));
    }

    /// <summary>Hands back an asset that still exists.</summary>
    public Asset? Take((string File, Type Kind) key) =>
        _assets.Remove(key, out WeakReference<Asset>? held) && held.TryGetTarget(out Asset? asset) ? asset : null;

    /// <summary>Pinned arrays count as old, so that only a full collection frees this one.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference NewGarbage() => new(GC.AllocateUninitializedArray<byte>(1, pinned: true));
}
