namespace TLW;

/// <summary>The framework's own resources, each loaded when it is first asked for.</summary>
public static class Resource
{
    public const string referencesName = "References";
    public const string persistentEngine = "PersistentEngine";
    public const string backgroundImageUIName = "BackgroundImageUI";
    public const string dragColliderName = "DragCollider";
    public const string emptySlotName = "EmptySlot";

    private static References? _references;

    static Resource() => GameRun.RegisterReset(() => _references = null);

    /// <summary>The asset that references all managers.</summary>
    public static References? References
    {
        get => _references ??= Assets.Find<References>(referencesName) ?? AnyReferences();
        set => _references = value;
    }

    /// <summary>Shown by empty inventory slots.</summary>
    public static Sprite? EmptySlot => Assets.Find<Sprite>(emptySlotName);

    /// <summary>The template of the canvas that background images are shown on.</summary>
    public static GameObject? BackgroundImageUI => Assets.Find<GameObject>(backgroundImageUIName);

    /// <summary>The template of the colliders at the ends of a drag track.</summary>
    public static GameObject? DragCollider => Assets.Find<GameObject>(dragColliderName);

    /// <summary>A game may keep its references anywhere and under any name.</summary>
    private static References? AnyReferences()
    {
        List<References> found = [];
        Assets.FindAll(found);
        return found.FirstOrDefault();
    }
}
