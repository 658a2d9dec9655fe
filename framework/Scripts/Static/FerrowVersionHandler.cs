using System.Diagnostics.CodeAnalysis;

namespace TLW;

/// <summary>Thin wrappers around engine operations.</summary>
public static class FerrowVersionHandler
{
    private const int AllLayers = -1;

    /// <summary>A 2D raycast, including triggers; on a miss the result has no collider.</summary>
    public static Hit2D Perform2DRaycast(Vector2 origin, Vector2 direction, float length, int layerMask = AllLayers) =>
        Physics2D.First(origin, direction, length, layerMask, out Hit2D hit) ? hit : default;

    public static int Perform2DRaycasts(Hit2D[] hits, Vector2 origin, Vector2 direction, float length, int layerMask) =>
        Physics2D.All(origin, direction, length, layerMask, hits);

    /// <summary>Whether the cursor is held in place. A cursor that the framework draws is only locked when the game allows it.</summary>
    public static bool CursorLock
    {
        get => Cursor.IsLocked;
        set
        {
            CursorManager cursorManager = KickStarter.cursorManager;
            if (value && cursorManager.cursorRendering == CursorRendering.Software && !cursorManager.lockSystemCursor)
                return;
            Cursor.IsLocked = value;
        }
    }

    /// <summary>Every platform of the engine can read and write JSON.</summary>
    public static bool CanUseJson() => true;

    public static int GetSceneIndexFromGameObject(GameObject gameObject) => gameObject.Scene?.Index ?? -1;

    public static string GetSceneNameFromGameObject(GameObject gameObject) => gameObject.Scene?.Name ?? "";

    public static string GetCurrentSceneName() => GetSceneNameFromGameObject(KickStarter.sceneSettings.GameObject);

    public static bool ObjectIsInActiveScene([NotNullWhen(true)] GameObject? gameObject, bool persistentIsValid = true)
    {
        if (!gameObject.Alive())
            return false;
        return gameObject.Scene == Scenes.Active || (persistentIsValid && gameObject.IsPersistent());
    }

    public static LocalVariables? GetLocalVariablesOfGameObject(GameObject? gameObject) =>
        ObjectIsInActiveScene(gameObject) ? KickStarter.Optional.localVariables : GetSubScene(gameObject)?.LocalVariables;

    public static SceneSettings? GetSceneSettingsOfGameObject(GameObject? gameObject) =>
        ObjectIsInActiveScene(gameObject) ? KickStarter.Optional.sceneSettings : GetSubScene(gameObject)?.SceneSettings;

    private static SubScene? GetSubScene(GameObject? gameObject)
    {
        if (!gameObject.Alive() || KickStarter.Optional.sceneChanger is not { } sceneChanger)
            return null;
        foreach (SubScene subScene in sceneChanger.SubScenes)
        {
            if (subScene.GameObject.Scene == gameObject.Scene)
                return subScene;
        }
        return null;
    }

    /// <summary>The first active component of its kind in the open scenes.</summary>
    public static T? GetKickStarterComponent<T>()
        where T : Component => Scenes.Find<T>();

    public static T? GetSceneInstance<T>(Scene scene)
        where T : Component => scene.Find<T>();

    public static T? GetOwnSceneInstance<T>(GameObject gameObject)
        where T : Component => gameObject.Scene?.Find<T>();

    /// <summary>
    /// Parents an object to one of the active scene's folders: empty objects at the origin with "_" in their names.
    /// </summary>
    public static bool PutInFolder(GameObject? gameObject, string folderName)
    {
        if (!gameObject.Alive() || !folderName.Contains('_'))
            return false;
        GameObject? folder = Scenes.Find(folderName);
        if (folder == null || folder.Scene != Scenes.Active || !Maths.Same(folder.Transform.Position, Vector3.Zero))
            return false;
        gameObject.Transform.SetParent(folder.Transform);
        return true;
    }
}
