namespace TLW;

/// <summary>
/// A scene that an action names, in the form in which saved games refer to scenes: by <see cref="Name"/>, or, when that is null,
/// by <see cref="Index"/>.
/// </summary>
internal readonly record struct SceneChoice(string? Name, int Index)
{
    public static bool UsesNames => KickStarter.settingsManager.referenceScenesInSave == ChooseSceneBy.Name;

    public static SceneChoice Current => Of(SceneChanger.CurrentSceneIndex, SceneChanger.CurrentSceneName);

    public bool IsValid => Name is null ? Index >= 0 : Name.Length > 0;

    public SubScene? SubScene => Name is null ? Changer.GetSubScene(Index) : Changer.GetSubScene(Name);

    private static SceneChanger Changer => KickStarter.sceneChanger;

    /// <summary>A scene of which both forms are known.</summary>
    public static SceneChoice Of(int index, string name) => UsesNames ? new(name, -1) : new(null, index);

    /// <summary>A scene of which the author entered one form; the other one is looked up when it is needed.</summary>
    public static SceneChoice Entered(ChooseSceneBy enteredBy, int index, string name)
    {
        bool isNamed = enteredBy == ChooseSceneBy.Name;
        if (isNamed ? name.Length == 0 : index < 0)
            return Of(-1, "");
        if (UsesNames)
            return new(isNamed ? name : Changer.IndexToName(index), -1);
        return new(null, isNamed ? Changer.NameToIndex(name) : index);
    }

    public static SceneChoice Previous(bool forPlayer) =>
        Of(Changer.GetPreviousSceneIndex(forPlayer), Changer.GetPreviousSceneName(forPlayer));

    public bool Is(Scene scene) => this == Of(scene.Index, scene.Name);

    public void Open(bool forceReload, bool doOverlay)
    {
        if (Name is null)
            Changer.ChangeScene(Index, true, forceReload, doOverlay);
        else
            Changer.ChangeScene(Name, true, forceReload, doOverlay);
    }

    public void Preload()
    {
        if (Name is null)
            Changer.PreloadScene(Index);
        else
            Changer.PreloadScene(Name);
    }

    /// <summary>False when no load has started.</summary>
    public bool AddAsSubScene() => Name is null ? Changer.AddSubScene(Index) : Changer.AddSubScene(Name);

    /// <summary>False when nothing is being closed.</summary>
    public bool Remove() => Name is null ? Changer.RemoveScene(Index) : Changer.RemoveScene(Name);

    public override string ToString() => Name ?? $"{Index}";
}
