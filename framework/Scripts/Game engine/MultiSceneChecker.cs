/*
 * Decides on waking whether its scene is the main one. In the active scene it checks the managers,
 * initialises the KickStarter on the same object and arms _runStart; in another scene it only
 * creates a SubScene. RunStartProcess later hands over to the save system, called from OnReady,
 * OnUpdate or outside as callStartupProcess directs. Enabling and disabling register and
 * unregister the KickStarter with the state handler.
 */
namespace TLW;

/// <summary>Starts the framework in the main scene; an additively loaded scene becomes a sub-scene.</summary>
public class MultiSceneChecker : Component
{
    /// <summary>
    /// With a value other than Start or FirstFrameUpdate nothing in this class calls
    /// RunStartProcess, so other code has to.
    /// </summary>
    public CallStartupProcess callStartupProcess;

    /// <summary>True when the framework has started here but the scene's start process has not yet run.</summary>
    private bool _runStart;

    /// <summary>The checker of a scene, or none.</summary>
    public static MultiSceneChecker? GetSceneInstance(Scene scene) => scene.Find<MultiSceneChecker>();

    public override void OnWake()
    {
        if (!FerrowVersionHandler.ObjectIsInActiveScene(GameObject))
        {
            new GameObject().Add<SubScene>().Initialise(this);
            return;
        }
        if (!HasAllManagers())
            return;
        GameObject.Get<KickStarter>()!.Initialise();
        // Set only after Initialise has returned, so an exception there leaves the start process
        // disarmed.
        _runStart = true;
    }

    public override void OnEnable()
    {
        // The handler can be absent, for instance when the manager check failed, so it is tested
        // through Optional first.
        if (KickStarter.Optional.stateHandler is not null && FerrowVersionHandler.ObjectIsInActiveScene(GameObject))
        {
            KickStarter.stateHandler.Register(GameObject.Get<KickStarter>()!);
        }
    }

    public override void OnReady()
    {
        if (callStartupProcess == CallStartupProcess.Start)
            RunStartProcess();
    }

    public override void OnUpdate()
    {
        // Runs on every update, but _runStart lets only the first call through.
        if (callStartupProcess == CallStartupProcess.FirstFrameUpdate)
            RunStartProcess();
    }

    public override void OnDisable()
    {
        if (KickStarter.Optional.stateHandler is not null)
            KickStarter.stateHandler.Unregister(GameObject.Get<KickStarter>()!);
    }

    /// <summary>Lets the save system set the scene up, once.</summary>
    public void RunStartProcess()
    {
        if (!_runStart)
            return;
        // Cleared before the checks below, so a start that they turn down is not tried again.
        _runStart = false;
        if (
            !FerrowVersionHandler.ObjectIsInActiveScene(GameObject)
            || KickStarter.Optional.settingsManager is null
            || KickStarter.Optional.saveSystem is null
        )
            return;

        // Initialise also returns normally in the loading scene, so _runStart is set there and the
        // scene has to be ruled out again.
        if (KickStarter.settingsManager.IsInLoadingScene())
        {
            TLWDebug.Log("Bypassing regular TLW startup because the current scene is the 'Loading' scene.");
            return;
        }
        KickStarter.stateHandler.ConstantIDManager.WarnAboutDuplicates(GameObject.Scene!);
        KickStarter.saveSystem.InitAfterLoad(-1);
    }

    private static bool HasAllManagers()
    {
        References? references = Resource.References;
        if (!references.Alive())
        {
            TLWDebug.LogError("No References object found. Please set one using the main Talewright window");
            return false;
        }

        // All gaps are gathered first, so one message names every unassigned manager.
        List<string> missing = references.GetMissing();
        if (missing.Count == 0)
            return true;

        TLWDebug.LogError(
            $"Unassigned TLW Manager(s): {string.Join(", ", missing)} - all Managers must be assigned in the TLW Game Editor window for TLW to initialise"
        );
        return false;
    }
}
