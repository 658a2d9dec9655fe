using System.Collections;

namespace TLW;

/// <summary>Collects the save texts of <see cref="Remember"/> components and hands them back. One that throws costs only its own state.</summary>
internal static class ScriptRecords
{
    public static List<ScriptData> Collect(IEnumerable<Remember> components, bool arePersistent)
    {
        List<ScriptData> records = [];
        foreach (Remember component in components)
        {
            if (!component.IsActiveAndEnabled || IsSavedInSceneItem(component) || !HasID(component))
                continue;

            // A load silences the lasting sounds that have no record, so all of them need one.
            bool isSaved = !arePersistent || component.retainInPrefab || component is RememberSound { IsLasting: true };
            if (!isSaved)
                TLWDebug.LogWarning($"{component.Name} could not be saved because 'Retain in prefab?' is off.", component);
            else if (TrySave(component) is { } text)
                records.Add(new ScriptData { objectID = component.constantID, data = text });
        }
        return records;
    }

    /// <summary>Pairs texts and components by ID alone; each component ignores the texts of other kinds.</summary>
    public static IEnumerator Restore(List<ScriptData> records, IEnumerable<Remember> components)
    {
        var pairs =
            from record in records
            where !string.IsNullOrEmpty(record.data)
            join component in components on record.objectID equals component.constantID
            where component.IsActiveAndEnabled
            orderby component.LoadOrder
            select (component, record.data);

        foreach ((Remember component, string text) in pairs.ToList())
        {
            if (component.Alive())
                yield return KickStarter.levelStorage.StartRoutine(component.LoadDataCo(text));
        }
        AssetLoader.UnloadAssets();
    }

    /// <summary>Warns when the component has no ID to be saved under.</summary>
    public static bool HasID(ConstantID component)
    {
        if (component.constantID == 0)
            TLWDebug.LogWarning(
                $"{component.Name} was not saved because its Constant ID has not been set: give its {component.GetType().Name} a \"constantID\" that nothing else has.",
                component
            );
        return component.constantID != 0;
    }

    /// <summary>The other texts of a scene item's object travel inside its inventory instance.</summary>
    private static bool IsSavedInSceneItem(Remember component) =>
        component is not RememberSceneItem && component.GameObject.Get<RememberSceneItem>() != null;

    private static string? TrySave(Remember component)
    {
        try
        {
            return component.SaveData();
        }
        catch (Exception exception)
        {
            Log.Error(exception, component);
            return null;
        }
    }
}
