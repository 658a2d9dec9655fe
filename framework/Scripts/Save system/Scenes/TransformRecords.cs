using System.Collections;

namespace TLW;

/// <summary>Collects a scene's transform records and applies them: deletes what was gone, re-creates what was spawned, places the rest.</summary>
internal static class TransformRecords
{
    /// <summary>Parents come before their children, which would otherwise be moved along after they have been placed.</summary>
    public static List<TransformData> Collect(Scene scene) =>
        [
            .. ConstantID
                .GetComponents<RememberTransform>(scene)
                .Concat(HeldByPlayer(scene))
                .Where(ScriptRecords.HasID)
                .OrderBy(static component => CountAncestors(component.Transform))
                .Select(component => component.SaveTransformData()),
        ];

    public static IEnumerator Restore(List<TransformData> records, Scene scene)
    {
        List<TransformData> ordered = [.. records.OrderBy(record => record.loadOrder)];
        Dictionary<int, RememberTransform> components = DeleteAbsent(ordered, scene);
        List<GameObject>? templates = null;

        foreach (TransformData record in ordered)
        {
            if (components.TryGetValue(record.objectID, out RememberTransform? component))
                Place(component, record, scene);
            else if (!record.bringBack || record.savePrevented)
                continue;
            else if (KickStarter.settingsManager.saveAssetReferencesWithAddressables)
                yield return AssetLoader.LoadByAddress<GameObject>(record.addressableName, template =>
                    Spawn(template, record, scene)
                );
            else
                SpawnFrom(templates ??= AssetLoader.FindSaveableTemplates(), record, scene);
        }
    }

    /// <summary>What the active player holds has left the scene with the player's object, but is still saved with the main scene.</summary>
    public static List<RememberTransform> HeldByPlayer(Scene scene)
    {
        if (scene != SceneChanger.CurrentScene || KickStarter.player is not { } player || !player.GameObject.IsPersistent())
            return [];

        IEnumerable<Transform> hands = new[] { player.leftHandBone, player.rightHandBone }
            .Where(hand => hand.Alive())
            .Distinct()!;
        return
        [
            .. hands
                .SelectMany(hand => hand.Children)
                .Select(held => held.GameObject.Get<RememberTransform>())
                .OfType<RememberTransform>(),
        ];
    }

    /// <summary>Whether the object's record is enough to bring it back in any scene.</summary>
    public static bool CanSpawnAgain(RememberTransform component)
    {
        TransformData record = component.SaveTransformData();
        if (!record.bringBack)
            return false;
        return KickStarter.settingsManager.saveAssetReferencesWithAddressables
            ? record.addressableName.Length > 0
            : FindTemplate(AssetLoader.FindSaveableTemplates(), record) is not null;
    }

    private static int CountAncestors(Transform transform)
    {
        int count = 0;
        for (Transform? ancestor = transform.Parent; ancestor is not null; ancestor = ancestor.Parent)
            count++;
        return count;
    }

    /// <summary>Returns the components by ID.</summary>
    private static Dictionary<int, RememberTransform> DeleteAbsent(List<TransformData> records, Scene scene)
    {
        Dictionary<int, bool> isPresent = [];
        foreach (TransformData record in records)
            isPresent[record.objectID] = !record.savePrevented;

        Dictionary<int, RememberTransform> components = [];
        foreach (RememberTransform component in ConstantID.GetComponents<RememberTransform>(scene))
        {
            components.TryAdd(component.constantID, component);
            if (component.saveScenePresence && !isPresent.GetValueOrDefault(component.constantID))
                KickStarter.sceneChanger.ScheduleForDeletion(component.GameObject);
        }

        // An object that was carried out of the scene and back again replaces the scene's fresh copy. A saved game, however, has
        // a record of everything that was held.
        foreach (RememberTransform held in HeldByPlayer(scene))
        {
            if (KickStarter.saveSystem.IsRestoringSavedGame && !isPresent.ContainsKey(held.constantID))
            {
                KickStarter.sceneChanger.ScheduleForDeletion(held.GameObject);
                continue;
            }
            if (components.TryGetValue(held.constantID, out RememberTransform? copy))
                KickStarter.sceneChanger.ScheduleForDeletion(copy.GameObject);
            components[held.constantID] = held;
        }
        return components;
    }

    private static void SpawnFrom(List<GameObject> templates, TransformData record, Scene scene)
    {
        if (FindTemplate(templates, record) is { } template)
            Spawn(template, record, scene);
        else
            TLWDebug.LogWarning(
                $"Could not find a template with Constant ID {TemplateID(record)} - is it among the game's loadable assets?"
            );
    }

    private static GameObject? FindTemplate(List<GameObject> templates, TransformData record) =>
        templates.Find(found => found.Get<RememberTransform>()?.constantID == TemplateID(record));

    private static int TemplateID(TransformData record) => record.linkedPrefabID != 0 ? record.linkedPrefabID : record.objectID;

    private static void Spawn(GameObject template, TransformData record, Scene scene)
    {
        GameObject spawned = template.Copy();
        spawned.MoveTo(scene);
        if (record.linkedPrefabID != 0)
            ConstantID.Renumber(spawned, record.objectID);
        spawned.Get<RememberTransform>()?.LoadTransformData(record);
    }

    private static void Place(RememberTransform component, TransformData record, Scene scene)
    {
        if (WasPutDownElsewhere(component, record, scene))
            return;
        if (KickStarter.saveSystem.IsRestoringSavedGame && !record.parentIsPlayer && HeldByPlayer(scene).Contains(component))
            component.Transform.SetParent(null);
        component.LoadTransformData(record);
        bool hasLeftPlayersHand = component.GameObject.IsPersistent() && component.Transform.Parent == null;
        if (hasLeftPlayersHand && component.GameObject.Get<Player>() == null)
            component.GameObject.MoveTo(scene);
    }

    /// <summary>
    /// True for the scene's fresh copy of an object that the player has carried away and no longer holds. It stays where the scene
    /// has put it.
    /// </summary>
    private static bool WasPutDownElsewhere(RememberTransform component, TransformData record, Scene scene) =>
        record is { parentIsPlayer: true, parentPlayerID: < 0 }
        && KickStarter.saveSystem.SceneStart.Cause == LoadingGame.No
        && KickStarter.player?.GameObject.IsPersistent() == true
        && !HeldByPlayer(scene).Contains(component);
}
