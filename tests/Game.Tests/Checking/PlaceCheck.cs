/*
 * Compares the open scene with the story and hands what does not fit to the shared Mistakes. Run
 * first matches the knot's sections against hotspots and triggers, then looks for names that would
 * make a lookup by name ambiguous. Menu names are gathered once, at construction, while the
 * scene's objects are read anew in each run, so the place given to Run has to be the open one.
 */
namespace Veskar.Tests;

/// <summary>Checks the open place: whether the story's sections fit its objects, and whether it can be played.</summary>
public sealed class PlaceCheck(TranslationCheck translations, Mistakes mistakes)
{
    private readonly HashSet<string> _inMenus = FindMenuObjects();

    /// <param name="named">The objects that the story's lines name.</param>
    public void Run(SceneData place, HashSet<string> named)
    {
        CheckSections(place);
        CheckNames(place, named);
    }

    /// <summary>The story finds objects by name among all that are active, the open menus included.</summary>
    private static HashSet<string> FindMenuObjects()
    {
        List<GameObject> menus = [];
        Assets.FindAll(menus, "Menus");
        menus.Add(SettingsResolver.CustomPersistentGameObject!);
        return
        [
            .. menus
                .SelectMany(menu => Find.ComponentsInChildren<Transform>(menu, throwOnFail: false, includeInactive: true))
                .Select(found => found.Name),
        ];
    }

    private void CheckSections(SceneData place)
    {
        List<string> sections = InkUtils.GetKnotFromMetadata(place.Name)!.Stitches;
        Dictionary<string, string> nearMisses = FindNearMisses(sections);
        foreach ((string name, string verb) in nearMisses)
            mistakes.Add($"No hotspot runs the section {place.Name}.{name}: name it {verb}");
        // Near misses are left out because they were reported above. A name without "_", or with
        // its only one at the start, is not held to the conventions.
        foreach (string name in sections.Where(name => name.IndexOf('_') > 0 && !nearMisses.ContainsKey(name)))
            mistakes.CheckSectionName(
                name,
                "",
                HotspotInteractionStitchParser.TryParse,
                HotspotUnhandledStitchParser.TryParse,
                HotspotItemStitchParser.TryParse
            );
        foreach (LogicTrigger trigger in Find.ObjectsInHierarchy<LogicTrigger>(throwOnFail: false).Where(it => it.HasStitch))
            mistakes.Require(
                InkUtils.CheckPathExistsInMetadata(trigger.inkStitch),
                $"The story lacks {trigger.inkStitch}, for {trigger.Name}"
            );
    }

    /// <summary>Sections that differ from a hotspot's verb only in case or by its "_", with that verb.</summary>
    private static Dictionary<string, string> FindNearMisses(List<string> sections)
    {
        // Keys have no "_" before the verb and ignore case. For a hotspot Door and a verb Use, the
        // key DoorUse leads to Door_Use, so a section door_use is looked up as dooruse and
        // reported, while Door_Use equals its value and drops out below.
        Dictionary<string, string> verbs = new(StringComparer.OrdinalIgnoreCase);
        foreach (Hotspot hotspot in RuntimeGameState.SceneHotspots)
        {
            foreach (CursorIcon icon in KickStarter.cursorManager.cursorIcons)
            {
                string verb = InkUtils.GetCursorIconInkName(icon);
                // The indexer lets hotspots of the same name overwrite each other, where Add would
                // throw. CheckNames reports such duplicates.
                verbs[hotspot.Name + verb] = $"{hotspot.Name}_{verb}";
            }
        }
        return sections
            .Select(name => (name, verb: verbs.GetValueOrDefault(name.Replace("_", ""), name)))
            .Where(it => it.name != it.verb)
            .ToDictionary();
    }

    private void CheckNames(SceneData place, HashSet<string> named)
    {
        Dictionary<string, int> active = Find.ObjectsInHierarchy<Transform>().CountBy(found => found.Name).ToDictionary();
        HashSet<string> characters = [.. Find.ObjectsInHierarchy<TLW.Char>().Select(character => character.Name)];
        List<Hotspot> hotspots = RuntimeGameState.SceneHotspots;

        foreach (string name in named.Union(characters).Union(hotspots.Select(hotspot => hotspot.Name)))
        {
            mistakes.Require(!_inMenus.Contains(name), $"An object of a menu is named \"{name}\", like one in {place.Name}");
            // A name that a menu shares has just been reported, so it is not counted again. A name
            // that no active object bears counts as 0 and passes here.
            mistakes.Require(
                _inMenus.Contains(name) || active.GetValueOrDefault(name) <= 1,
                $"{place.Name} has several objects named \"{name}\""
            );
        }
        foreach (Hotspot hotspot in hotspots.Where(hotspot => !characters.Contains(hotspot.hotspotName)))
            translations.RequireRow(hotspot.lineID, hotspot.hotspotName, $"The hotspot {place.Name}.{hotspot.Name}");
    }
}
