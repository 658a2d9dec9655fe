namespace TLW;

/// <summary>What the framework itself needs of the game's resources, each loaded when first asked for.</summary>
public static class Resource
{
    public const string references = "References";
    public const string persistentEngine = "PersistentEngine";
    public const string emptySlot = "EmptySlot";

    private static References? _references;
    private static Sprite? _emptySlot;

    static Resource() => GameRun.RegisterReset(static () =>
    {
        _references = null;
        _emptySlot = null;
    });

    /// <summary>The game's managers: those named "References", or else the first ones anywhere.</summary>
    public static References? References
    {
        get => _references.OrNull() ?? (_references = Assets.Find<References>(references) ?? FindAnyReferences());
        set => _references = value;
    }

    public static Sprite? EmptySlot => _emptySlot.OrNull() ?? (_emptySlot = Assets.Find<Sprite>(emptySlot));

    private static References? FindAnyReferences()
    {
        List<References> found = [];
        Assets.FindAll(found);
        return found.FirstOrDefault();
    }
}
