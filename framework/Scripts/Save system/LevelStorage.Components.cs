/*
 * Gathers the texts of Remember components into records and hands them back to the components with
 * the same constant IDs. Players, persistent objects and scenes differ only in which components
 * they pass in; Collect and Restore do the work for all three. The loading methods are coroutines,
 * so their caller has to run them to the end before it relies on the restored state.
 */
using System.Collections;

namespace TLW;

/// <summary>The texts of components that remember: those of a scene, and those that a player carries with him.</summary>
public partial class LevelStorage
{
    public PlayerData SavePlayerData(Player player, PlayerData playerData)
    {
        playerData.playerScriptData = Collect(ComponentsOf(player), outlivesScenes: true);
        return playerData;
    }

    public IEnumerator LoadPlayerData(Player player, PlayerData playerData)
    {
        // This also leaves out the animator step below, as nothing has been restored.
        if (playerData.playerScriptData.Count == 0)
            yield break;
        // Waits until the components have finished loading, so that the animator below is advanced
        // from the restored state.
        yield return Restore(playerData.playerScriptData, ComponentsOf(player));
        // A restored animation must not begin with the old picture.
        player.GameObject.Get<Animator>(Scope.Children)?.Advance(0);
    }

    public MainData SavePersistentData(MainData mainData)
    {
        mainData.persistentScriptData = Collect(
            ConstantIDs.GetPersistentButNotPlayerComponents<Remember>(),
            outlivesScenes: true
        );
        return mainData;
    }

    public IEnumerator LoadPersistentData(MainData mainData) =>
        Restore(mainData.persistentScriptData, ConstantIDs.GetPersistentButNotPlayerComponents<Remember>());

    private static List<Remember> ComponentsOf(Player player)
    {
        List<Remember> components = [];
        player.GameObject.GetAll(components, Scope.Children);
        return components;
    }

    /// <summary>
    /// A component is left out when it is disabled, has constant ID 0, fails, or gives null. What
    /// outlives its scene must also be retained in the prefab. An empty text is still recorded
    /// here, but Restore skips it.
    /// </summary>
    private static List<ScriptData> Collect(IEnumerable<Remember> components, bool outlivesScenes)
    {
        List<ScriptData> texts = [];
        foreach (Remember component in components)
        {
            if (!component.IsActiveAndEnabled)
                continue;
            if (component.constantID == 0)
            {
                TLWDebug.LogWarning($"{component.Name} was not saved because its Constant ID has not been set.", component);
            }
            else if (outlivesScenes && !component.retainInPrefab)
            {
                TLWDebug.LogWarning($"{component.Name} could not be saved because 'Retain in prefab?' is off.", component);
            }
            else if (TrySave(component) is { } data)
            {
                texts.Add(new ScriptData { objectID = component.constantID, data = data });
            }
        }
        return texts;
    }

    /// <summary>One that can't say what it is like must not keep the others from being remembered.</summary>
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

    /// <summary>
    /// The pairs are settled and sorted by LoadOrder before the first component loads. Those with
    /// equal order keep the order of the saved texts. Loading one component may destroy a later
    /// one, which is why each is tested again just before its turn.
    /// </summary>
    private static IEnumerator Restore(List<ScriptData> texts, IEnumerable<Remember> components)
    {
        (Remember Component, string Text)[] pairs =
        [
            .. from text in texts
            where text.data.Length > 0
            from component in components
            where component.constantID == text.objectID && component.IsActiveAndEnabled
            orderby component.LoadOrder
            select (component, text.data),
        ];
        foreach ((Remember component, string text) in pairs)
        {
            // In a routine of its own, so that the others are restored when this one fails.
            if (component.Alive())
                yield return KickStarter.levelStorage.StartRoutine(component.LoadDataCo(text));
        }
    }
}
