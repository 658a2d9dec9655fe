/*
 * Replaces one object that the scene's settings refer to, or edits the holes of the current
 * navigation mesh. AssignValues must come first: it uses sceneSetting to pick the matching field
 * and stores the result in _newValue. Run then goes by the type of that object, not by
 * sceneSetting, and applies the change. Changes to the mesh or its holes also make the characters
 * recalculate their active paths. A replacement object without a ConstantID is still put in place,
 * but with a warning.
 */
namespace TLW;

/// <summary>Changes a setting of the scene: its navigation mesh or that mesh's holes, a default, a map or a start cutscene.</summary>
public class ActionNavMesh : Action
{
    public SceneSetting sceneSetting;

    // These two stand for whichever object below belongs to the setting.
    public int constantID;
    public int parameterID = -1;

    public NavigationMesh? newNavMesh;
    public PlayerStart? playerStart;
    public SortingMap? sortingMap;
    public TintMap? tintMap;
    public Cutscene? cutscene;

    public ChangeNavMeshMethod changeNavMeshMethod;
    public InvAction holeAction;
    public PolygonCollider2D? hole;
    public PolygonCollider2D? replaceHole;
    public int replaceConstantID;
    public int replaceParameterID = -1;

    /// <summary>
    /// Holds whichever object AssignValues resolved for the setting. Its runtime type selects the
    /// case in Run, so a new kind of setting needs a matching branch in both methods.
    /// </summary>
    private Component? _newValue;
    private PolygonCollider2D? _replaceHole;

    public override ActionCategory Category => ActionCategory.Scene;
    public override string Title => "Change setting";
    public override string Description => "Changes the scene's navigation mesh, player start, maps or start cutscenes.";

    /// <summary>
    /// Holes are edited only in scenes that navigate by polygon collider. With another navigation
    /// method, AssignValues takes newNavMesh instead, even if a change of holes was chosen.
    /// </summary>
    private bool ChangesHoles =>
        changeNavMeshMethod == ChangeNavMeshMethod.ChangeNumberOfHoles
        && ListSceneSettings.navigationMethod == TLW_NavigationMethod.PolygonCollider;

    public static ActionNavMesh CreateNew_ChangeDefaultNavMesh(NavigationMesh newNavMesh) => new() { newNavMesh = newNavMesh };

    /// <summary>
    /// Sets neither sceneSetting nor holeAction, so it relies on DefaultNavMesh being the zero
    /// value and on the default InvAction being one that adds.
    /// </summary>
    public static ActionNavMesh CreateNew_AddNavMeshHole(PolygonCollider2D holeToAdd) =>
        new() { changeNavMeshMethod = ChangeNavMeshMethod.ChangeNumberOfHoles, hole = holeToAdd };

    public static ActionNavMesh CreateNew_RemoveNavMeshHole(PolygonCollider2D holeToRemove) =>
        new()
        {
            changeNavMeshMethod = ChangeNavMeshMethod.ChangeNumberOfHoles,
            holeAction = InvAction.Remove,
            hole = holeToRemove,
        };

    public static ActionNavMesh CreateNew_ChangeDefaultPlayerStart(PlayerStart newPlayerStart) =>
        new() { sceneSetting = SceneSetting.DefaultPlayerStart, playerStart = newPlayerStart };

    public static ActionNavMesh CreateNew_ChangeSortingMap(SortingMap newSortingMap) =>
        new() { sceneSetting = SceneSetting.SortingMap, sortingMap = newSortingMap };

    public static ActionNavMesh CreateNew_ChangeTintMap(TintMap newTintMap) =>
        new() { sceneSetting = SceneSetting.TintMap, tintMap = newTintMap };

    public static ActionNavMesh CreateNew_ChangeCutsceneOnStart(Cutscene newCutscene) =>
        new() { sceneSetting = SceneSetting.OnStartCutscene, cutscene = newCutscene };

    public static ActionNavMesh CreateNew_ChangeCutsceneOnLoad(Cutscene newCutscene) =>
        new() { sceneSetting = SceneSetting.OnLoadCutscene, cutscene = newCutscene };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _replaceHole = AssignFile(parameters, replaceParameterID, replaceConstantID, replaceHole);
        // The last branch serves both cutscene settings; ChangeCutscene tells them apart later.
        // The case with the ChangesHoles condition must stay above the plain DefaultNavMesh case,
        // which would otherwise take every change to the mesh.
        _newValue = sceneSetting switch
        {
            SceneSetting.DefaultNavMesh when ChangesHoles => AssignFile(parameters, parameterID, constantID, hole),
            SceneSetting.DefaultNavMesh => AssignFile(parameters, parameterID, constantID, newNavMesh),
            SceneSetting.DefaultPlayerStart => AssignFile(parameters, parameterID, constantID, playerStart),
            SceneSetting.SortingMap => AssignFile(parameters, parameterID, constantID, sortingMap),
            SceneSetting.TintMap => AssignFile(parameters, parameterID, constantID, tintMap),
            _ => AssignFile(parameters, parameterID, constantID, cutscene),
        };
    }

    public override float Run()
    {
        SceneSettings settings = ListSceneSettings;
        // A null value matches none of the cases, so the action then ends without a change or a
        // warning.
        switch (_newValue.OrNull())
        {
            // Without a living mesh there is nothing to cut a hole in, and the collider is
            // ignored.
            case PolygonCollider2D newHole when settings.navMesh.Alive():
                ChangeHoles(settings.navMesh, newHole);
                RecalculateRoutes();
                break;
            case NavigationMesh navMesh:
                // The old mesh is turned off before the new one is turned on. If both are the same
                // object, it therefore ends up on; the reverse order would leave it off.
                settings.navMesh.OrNull()?.TurnOff();
                settings.navMesh = navMesh;
                navMesh.TurnOn();
                WarnUnlessSaved(navMesh, "new NavMesh");
                // Comes after the swap so that the paths are worked out on the new mesh.
                RecalculateRoutes();
                break;
            case PlayerStart start:
                settings.defaultPlayerStart = start;
                WarnUnlessSaved(start, "new default PlayerStart");
                break;
            case SortingMap map:
                settings.SetSortingMap(map);
                WarnUnlessSaved(map, "new SortingMap");
                break;
            case TintMap map:
                settings.SetTintMap(map);
                WarnUnlessSaved(map, "new TintMap");
                break;
            case Cutscene list:
                ChangeCutscene(settings, list);
                break;
        }
        return 0;
    }

    private void ChangeHoles(NavigationMesh navMesh, PolygonCollider2D chosenHole)
    {
        if (holeAction == InvAction.Remove)
        {
            navMesh.RemoveHole(chosenHole);
            return;
        }
        // A replacement whose old hole is missing or destroyed still adds the new one. Actions
        // other than Remove also end in AddHole.
        if (holeAction == InvAction.Replace && _replaceHole.Alive())
            navMesh.RemoveHole(_replaceHole);
        navMesh.AddHole(chosenHole);
    }

    /// <summary>
    /// Paths already being followed were computed for the earlier shape of the mesh, so they have
    /// to be refreshed after a change.
    /// </summary>
    private static void RecalculateRoutes() =>
        KickStarter.stateHandler.Characters.Each(static character => character.RecalculateActivePathfind());

    private void ChangeCutscene(SceneSettings settings, Cutscene list)
    {
        // With asset files as the source, neither cutscene field is touched and the warning is the
        // sole effect.
        if (settings.actionListSource == ActionListSource.AssetFile)
        {
            LogWarning(
                "Warning: As the Scene Manager relies on asset files for its cutscenes, changes made with the 'Scene: Change setting' Action will not be felt."
            );
        }
        else if (sceneSetting == SceneSetting.OnStartCutscene)
        {
            settings.cutsceneOnStart = list;
            WarnUnlessSaved(list, "Cutscene On Start");
        }
        else
        {
            settings.cutsceneOnLoad = list;
            WarnUnlessSaved(list, "Cutscene On Load");
        }
    }

    /// <summary>
    /// Only warns: the caller has already made the change, which lasts in the running scene but is
    /// not recognised by saved games.
    /// </summary>
    private void WarnUnlessSaved(Component value, string what)
    {
        if (value.GameObject.Get<ConstantID>() is null)
            LogWarning($"Warning: Changing to {what} with no ConstantID - change will not be recognised by saved games.", value);
    }
}

/// <summary>
/// DefaultNavMesh has to remain the zero value, because the factories for the mesh and its holes
/// leave sceneSetting unset.
/// </summary>
public enum SceneSetting
{
    DefaultNavMesh,
    DefaultPlayerStart,
    SortingMap,
    OnStartCutscene,
    OnLoadCutscene,
    TintMap,
}

public enum ChangeNavMeshMethod
{
    ChangeNavMesh,
    ChangeNumberOfHoles,
}
