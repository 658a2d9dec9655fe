namespace TLW;

/// <summary>Creates the navigation engine that the scene's settings ask for, and gives it the scene's walkable area.</summary>
public class NavigationManager : Component
{
    /// <summary>When the settings name no engine that exists, characters walk in straight lines.</summary>
    public NavigationEngine navigationEngine { get; private set; } = new();

    public bool Is2D() => navigationEngine.is2D;

    /// <summary>Called when the scene starts, with its default walkable area.</summary>
    public void OnAwake(NavigationMesh? defaultNavMesh)
    {
        navigationEngine = new NavigationEngine();
        ResetEngine();

        List<NavigationMesh> navMeshes = [];
        Scenes.FindAll(navMeshes);
        foreach (NavigationMesh navMesh in navMeshes)
        {
            if (navMesh != defaultNavMesh)
                navMesh.TurnOff();
        }

        if (!navigationEngine.RequiresNavMeshGameObject)
            return;
        if (defaultNavMesh.Alive())
            defaultNavMesh.TurnOn();
        else if (Scenes.Find<Char>() != null)
        {
            TLWDebug.LogWarning(
                "No NavMesh set. Characters will not be able to PathFind until one is defined - please choose one using the Scene Manager."
            );
        }
    }

    /// <summary>Makes the engine that the settings ask for, unless it is in use already.</summary>
    public void ResetEngine()
    {
        SceneSettings settings = KickStarter.sceneSettings;
        string className =
            settings.navigationMethod == TLW_NavigationMethod.Custom
                ? settings.customNavigationClass
                : $"NavigationEngine_{settings.navigationMethod}";
        if (className.Length == 0)
        {
            TLWDebug.LogWarning(
                "Could not initialise navigation - a custom script must be assigned if the Pathfinding method is set to Custom."
            );
            return;
        }
        if (Types.Find(className) == navigationEngine.GetType())
            return;

        var engine = Types.Create(className) as NavigationEngine;
        if (engine == null && settings.navMesh.Alive())
        {
            TLWDebug.LogWarning(
                $"Characters will ignore the NavMesh {settings.navMesh.Name}, because there is no navigation class called \"{className}\".",
                settings
            );
        }
        navigationEngine = engine ?? new NavigationEngine();
        navigationEngine.OnReset(settings.navMesh.OrNull());
    }
}
