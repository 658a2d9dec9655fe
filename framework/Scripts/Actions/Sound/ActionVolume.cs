/*
 * Sets a sound's relative volume, over a given time if there is one, as a step of an action list.
 * AssignValues has to come before Run and Skip, since both work on the runtimeSoundObject that it
 * resolves. Run starts the change and returns the wait for it; a call made while isRunning is set
 * ends that wait.
 */
namespace TLW;

/// <summary>Changes the relative volume of a sound object.</summary>
public class ActionVolume : Action
{
    public int constantID;
    public int parameterID = -1;
    public Sound? soundObject;
    public float newRelativeVolume = 1;
    public int newRelativeVolumeParameterID = -1;
    public float changeTime;
    public int changeTimeParameterID = -1;

    protected Sound? runtimeSoundObject;

    public override ActionCategory Category => ActionCategory.Sound;
    public override string Title => "Change volume";
    public override string Description => "Changes the relative volume of a sound object.";

    public static ActionVolume CreateNew(
        Sound sound,
        float newRelativeVolume,
        float transitionTime = 0,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            soundObject = sound,
            newRelativeVolume = newRelativeVolume,
            changeTime = transitionTime,
            willWait = waitUntilFinish,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        runtimeSoundObject = AssignFile(parameters, parameterID, constantID, soundObject);
        // The field goes in as its own fallback and is then overwritten with the result.
        newRelativeVolume = AssignFloat(parameters, newRelativeVolumeParameterID, newRelativeVolume);
        changeTime = AssignFloat(parameters, changeTimeParameterID, changeTime);
    }

    public override float Run()
    {
        if (isRunning || !runtimeSoundObject.Alive())
            return StopWaiting();
        runtimeSoundObject.ChangeRelativeVolume(newRelativeVolume, changeTime);
        return WaitSeconds(changeTime);
    }

    /// <summary>
    /// Passes no change time, so a skipped action does not fade over changeTime.
    /// </summary>
    public override void Skip() => runtimeSoundObject.OrNull()?.ChangeRelativeVolume(newRelativeVolume);
}
