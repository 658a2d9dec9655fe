namespace TLW;

/// <summary>
/// The run-time menus. A change replaces the arrays instead of editing them, so a loop over menus is safe from whatever the
/// menus' events do, and allocates nothing.
/// </summary>
internal sealed class MenuRegistry
{
    public bool IsBuilt { get; private set; }

    /// <summary>The copies of the manager's definitions, in its order.</summary>
    public Menu[] Regular { get; private set; } = [];
    public Menu[] SpeechDuplicates { get; private set; } = [];
    public Menu[] HotspotDuplicates { get; private set; } = [];
    public Menu[] Custom { get; private set; } = [];

    /// <summary>All menus in drawing order.</summary>
    public Menu[] All { get; private set; } = [];

    /// <summary>All menus in the order in which they are offered input.</summary>
    public Menu[] FrontToBack { get; private set; } = [];

    public void Rebuild(List<Menu> definitions)
    {
        foreach (Menu menu in Regular)
            Destroy(menu);
        IsBuilt = true;
        foreach (Menu definition in definitions)
        {
            Menu menu = new();
            menu.Copy(definition);

            // Before linking, so that scripts on the canvas find their menu.
            Regular = [.. Regular, menu];
            Reorder();

            // Other template menus are instantiated when they first turn on; a mouse-over menu needs its boundary before that.
            if (menu.menuSource == MenuSource.FerrowUiInScene)
                menu.LoadFerrowUI(false);
            else if (menu.appearType == AppearType.MouseOver)
                menu.LoadFerrowUI();
            menu.Recalculate();
            menu.Initalise();
        }
    }

    public Menu? Find(string title)
    {
        foreach (Menu menu in All)
        {
            if (menu.title == title)
                return menu;
        }
        return null;
    }

    public bool IsHotspotDuplicate(Menu menu) => menu.isDuplicate && Array.IndexOf(HotspotDuplicates, menu) >= 0;

    public Menu AddSpeechDuplicate(Menu template, Speech speech)
    {
        Menu menu = new();
        menu.DuplicateInGame(template);
        menu.SetSpeech(speech);
        SpeechDuplicates = [.. SpeechDuplicates, menu];
        Reorder();
        menu.Prepare();
        return menu;
    }

    public Menu AddHotspotDuplicate(Menu template, HotspotLabelData label)
    {
        Menu menu = new();
        menu.DuplicateInGame(template);
        menu.appearType = AppearType.Manual;
        menu.hotspotLabelData.Copy(label);
        HotspotDuplicates = [.. HotspotDuplicates, menu];
        Reorder();
        menu.Prepare();
        return menu;
    }

    public void AddCustom(Menu menu)
    {
        Custom = [.. Custom, menu];
        Reorder();
    }

    public void Remove(Menu menu)
    {
        Regular = Array.FindAll(Regular, other => other != menu);
        SpeechDuplicates = Array.FindAll(SpeechDuplicates, other => other != menu);
        HotspotDuplicates = Array.FindAll(HotspotDuplicates, other => other != menu);
        Custom = Array.FindAll(Custom, other => other != menu);
        Reorder();
    }

    /// <summary>Removes a menu together with the canvas that was instantiated for it.</summary>
    public void Destroy(Menu menu)
    {
        Remove(menu);
        if (menu.menuSource == MenuSource.FerrowUiPrefab)
            menu.runtimeCanvas?.GameObject.Destroy();
        else if (menu.menuSource == MenuSource.FerrowUiInScene)
            menu.ignoreMouseClicks = true; // The canvas stays, and its widgets still hold this menu's listeners.
    }

    private void Reorder()
    {
        All = [.. Regular, .. SpeechDuplicates, .. HotspotDuplicates, .. Custom];
        FrontToBack = [.. Regular, .. HotspotDuplicates, .. SpeechDuplicates, .. Custom];
        Array.Reverse(FrontToBack);
    }
}
