/*
 * Gives a FollowTintMap another tint map, or moves its intensity to a new value. AssignValues
 * resolves the follower and, where one is needed, the map. Run and Skip both go through Change,
 * which picks the operation. Only an intensity change can take time; a change of map is done
 * within the call.
 */
namespace TLW;

/// <summary>Changes which tint map colours a sprite, or how strongly.</summary>
public class ActionTintMap : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public FollowTintMap? followTintMap;
    public int followTintMapConstantID;
    public int followTintMapParameterID = -1;

    public TintMapMethod tintMapMethod;

    /// <summary>Uses the scene's tint map.</summary>
    public bool followDefault;
    public TintMap? newTintMap;
    public int newTintMapConstantID;
    public int newTintMapParameterID = -1;

    public float newIntensity = 1;
    /// <summary>
    /// While this is true, Run passes 0 seconds and timeToChange is ignored.
    /// </summary>
    public bool isInstant = true;
    public float timeToChange;

    private FollowTintMap? _follower;
    private TintMap? _map;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Change Tint map";
    public override string Description => "Changes a sprite's tint map or its intensity.";

    public static ActionTintMap CreateNew_ChangeTintMap(FollowTintMap followTintMap, TintMap newTintMap) =>
        new() { followTintMap = followTintMap, newTintMap = newTintMap };

    /// <summary>
    /// A transitionTime of 0 or less makes the change instant; 2 gives a change over two seconds.
    /// </summary>
    public static ActionTintMap CreateNew_ChangeIntensity(
        FollowTintMap followTintMap,
        float newIntensity,
        float transitionTime = 0,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            tintMapMethod = TintMapMethod.ChangeIntensity,
            followTintMap = followTintMap,
            newIntensity = newIntensity,
            timeToChange = transitionTime,
            isInstant = transitionTime <= 0,
            willWait = waitUntilFinish,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        // The player's follower is looked for on the sprite child, not on the player itself. A
        // missing player, sprite child or component leaves null here, and Change then logs the
        // warning.
        _follower = isPlayer
            ? AssignPlayer(playerID, parameters, playerParameterID)?.spriteChild.OrNull()?.GameObject.Get<FollowTintMap>()
            : AssignFile(parameters, followTintMapParameterID, followTintMapConstantID, followTintMap);
        // The map is resolved only when ChangeMap will read it; the default map and intensity
        // changes do without it.
        if (tintMapMethod == TintMapMethod.ChangeTintMap && !followDefault)
            _map = AssignFile(parameters, newTintMapParameterID, newTintMapConstantID, newTintMap);
    }

    /// <summary>
    /// A call made while the action is running only ends the wait, so the change is not started
    /// twice. A negative timeToChange counts as 0.
    /// </summary>
    public override float Run() => isRunning ? StopWaiting() : Change(isInstant ? 0 : MathF.Max(timeToChange, 0));

    public override void Skip() => Change(0);

    private float Change(float seconds)
    {
        if (!_follower.Alive())
        {
            if (isPlayer)
                LogWarning("Could not find a FollowTintMap component on the Player - be sure to place one on the sprite child.");
            return 0;
        }
        if (tintMapMethod == TintMapMethod.ChangeTintMap)
        {
            ChangeMap(_follower);
            return 0;
        }
        _follower.SetIntensity(newIntensity, seconds);
        return WaitSeconds(seconds);
    }

    private void ChangeMap(FollowTintMap follower)
    {
        if (!followDefault && !_map.Alive())
        {
            LogWarning($"Could not change {follower.Name} - no alternative provided!", follower);
            return;
        }
        // Both fields are set before ResetTintMap, so that the reset works from the new choice.
        // With followDefault, tintMap keeps its former value.
        follower.useDefaultTintMap = followDefault;
        if (!followDefault)
            follower.tintMap = _map;
        follower.ResetTintMap();
    }
}

public enum TintMapMethod
{
    /// <summary>
    /// Being the first value, this is the default that CreateNew_ChangeTintMap relies on, as it
    /// does not set the method.
    /// </summary>
    ChangeTintMap,
    ChangeIntensity,
}
