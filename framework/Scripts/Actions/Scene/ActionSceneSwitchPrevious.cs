/*
 * Goes back to the scene that was open before, taken from the scene changer rather than entered by
 * the author. AssignValues resolves the marker and has to come before Run. Run looks the scene up
 * and then opens it, preloads it or logs why it can't, returning 0 in each case so that the list
 * is not held up.
 */
namespace TLW;

/// <summary>Returns to the previous scene, or preloads it.</summary>
public class ActionSceneSwitchPrevious : Action
{
    /// <summary>Takes the previous scene of the active player instead of the game's.</summary>
    public bool useActivePlayer;
    public bool assignScreenOverlay;
    public bool onlyPreload;

    public bool relativePosition;
    public Marker? relativeMarker;
    public int relativeMarkerID;
    public int relativeMarkerParameterID = -1;

    private Marker? _marker;

    public override ActionCategory Category => ActionCategory.Scene;
    public override string Title => "Switch previous";
    public override string Description => "Returns to the previous scene, or preloads it.";
    public override int NumSockets => onlyPreload ? 1 : 0;

    public static ActionSceneSwitchPrevious CreateNew(bool overlayCurrentScreen) =>
        new() { assignScreenOverlay = overlayCurrentScreen };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _marker = AssignFile(parameters, relativeMarkerParameterID, relativeMarkerID, relativeMarker);

    public override float Run()
    {
        SettingsManager settings = KickStarter.settingsManager;
        // The player's own history is used only if player switching is allowed; otherwise
        // useActivePlayer has no effect and the game's previous scene is taken.
        SceneChoice scene = SceneChoice.Previous(useActivePlayer && settings.playerSwitching == PlayerSwitching.Allow);
        if (!scene.IsValid)
        {
            LogWarning("Cannot load previous scene as there is no data stored - is this the first scene in the game?");
        }
        else if (!onlyPreload)
        {
            // The offset must be handed over before Open starts the switch.
            if (relativePosition)
                KickStarter.sceneChanger.SetRelativePosition(_marker);
            scene.Open(forceReload: false, assignScreenOverlay);
        }
        else if (settings.useAsyncLoading)
            scene.Preload();
        else
            LogWarning(ActionScene.NeedsAsyncLoading);
        return 0;
    }
}
