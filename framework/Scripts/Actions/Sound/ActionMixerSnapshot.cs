/*
 * Starts a transition of an audio mixer and can hold the list while it lasts. Run and Skip share
 * Transition, which moves to a single snapshot or, through TransitionToMix, to a weighted mix, and
 * returns whether a transition has begun. Only then does Run ask for a wait.
 */
namespace TLW;

/// <summary>A snapshot's share in a mix of several.</summary>
public class SnapshotMix
{
    public MixerSnapshot? snapshot;
    public float weight;
}

/// <summary>Moves an audio mixer to one snapshot, or to a weighted mix of several.</summary>
public class ActionMixerSnapshot : Action
{
    /// <summary>1: <see cref="snapshot"/>; anything else: <see cref="snapshotMixes"/>.</summary>
    public int numSnapshots = 1;
    public Mixer? audioMixer;
    public MixerSnapshot? snapshot;
    public List<SnapshotMix> snapshotMixes = [];
    public float changeTime = 0.1f;

    public override ActionCategory Category => ActionCategory.Sound;
    public override string Title => "Set Mixer snapshot";
    public override string Description => "Moves an audio mixer to one snapshot, or to a mix of several.";

    public static ActionMixerSnapshot CreateNew_Single(
        MixerSnapshot snapshot,
        float transitionTime = 0,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            snapshot = snapshot,
            changeTime = transitionTime,
            willWait = waitUntilFinish,
        };

    /// <summary>
    /// Sets numSnapshots to 0 because its default of 1 would select the single snapshot and ignore
    /// the mix.
    /// </summary>
    public static ActionMixerSnapshot CreateNew_Mix(
        List<SnapshotMix> snapshotMixData,
        Mixer audioMixer,
        float transitionTime = 0,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            numSnapshots = 0,
            audioMixer = audioMixer,
            snapshotMixes = snapshotMixData,
            changeTime = transitionTime,
            willWait = waitUntilFinish,
        };

    /// <summary>
    /// The first Run starts the transition and waits for changeTime. The next finds isRunning set,
    /// doesn't evaluate Transition again and ends the wait, as does a transition that could not
    /// start.
    /// </summary>
    public override float Run() => !isRunning && Transition(changeTime) ? WaitSeconds(changeTime) : StopWaiting();

    /// <summary>
    /// A duration of 0 brings the mixer to its final state without a fade.
    /// </summary>
    public override void Skip() => Transition(0);

    private bool Transition(float seconds)
    {
        if (numSnapshots != 1)
            return audioMixer.Alive() && TransitionToMix(audioMixer, seconds);
        if (!snapshot.Alive())
        {
            LogWarning("No Audio Mixer Snapshot assigned.");
            return false;
        }
        snapshot.MoveTo(seconds);
        return true;
    }

    private bool TransitionToMix(Mixer mixer, float seconds)
    {
        // Names and weights are matched by position, so both arrays must keep the order of
        // snapshotMixes. An entry without a snapshot stays in as an empty name; leaving it out
        // would shift the later weights.
        string[] names = [.. snapshotMixes.Select(mix => mix.snapshot?.Name ?? "")];
        float[] weights = [.. snapshotMixes.Select(mix => mix.weight)];
        if (mixer.MoveTo(names, weights, seconds))
            return true;
        LogWarning($"Cannot mix the snapshots: each must belong to the mixer '{mixer.Name}', and one must have a weight.");
        return false;
    }
}
