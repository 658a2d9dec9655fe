/*
 * Holds the hand's current command and, during a cross-fade, the outgoing one before it. AddTarget
 * and Clear only start or drop blends; Update advances them and removes those that have finished.
 * OnAnimatorIK then passes the combined goal to the animator, or nothing when the list is empty.
 */
namespace TLW;

/// <summary>
/// The inverse kinematics (IK) goal of one hand. A new target cross-fades with the one before it.
/// </summary>
public class IKLimbController
{
    private readonly List<IKCommand> _commands = []; // at most two: one blending out and one blending in

    /// <summary>Null while only the animation drives the hand.</summary>
    public LimbGoal? Goal =>
        _commands.Count switch
        {
            0 => null,
            1 => new LimbGoal(_commands[0].Position, _commands[0].Rotation, _commands[0].ActualWeight),
            _ => Blend(_commands[0], _commands[1]),
        };

    public void Update()
    {
        foreach (IKCommand command in _commands)
            command.Update(Time.Delta);
        // Runs backward because removing an entry shifts those after it.
        for (int i = _commands.Count - 1; i >= 0; i--)
            if (_commands[i].IsReadyToDestroy)
                _commands.RemoveAt(i);
    }

    public void OnAnimatorIK(Animator animator, Limb limb)
    {
        if (Goal is { } goal)
            animator.Reach(limb, goal.Position, goal.Rotation, goal.Weight, goal.Weight);
    }

    public void AddTarget(Transform? targetTransform, Curve? transitionCurve, bool isInstant)
    {
        if (!targetTransform.Alive() || transitionCurve == null)
            return;
        // Drops the outgoing command, which makes room for the new one and leaves the newest as
        // the candidate to fade from.
        if (_commands.Count > 1)
            _commands.RemoveAt(0);
        if (_commands is [var last])
        {
            if (last.IsActive && last.HasTarget(targetTransform) && !last.IsInTransition)
                return;
            // Only a command at full weight is faded out. It takes the new curve's duration, so
            // both blends last equally long.
            if (isInstant || last.IsInTransition)
                _commands.Clear();
            else
                last.Deactivate(transitionCurve);
        }
        _commands.Add(new IKCommand(targetTransform, transitionCurve, isInstant));
    }

    /// <summary>Releases the hand.</summary>
    public void Clear(bool isInstant)
    {
        if (isInstant)
            _commands.Clear();
        foreach (IKCommand command in _commands)
            command.Deactivate();
    }

    /// <summary>
    /// A hand that is being released yields null, and so is saved as having no target.
    /// </summary>
    public IKCommand? GetLastActiveCommand() => _commands is [.., { IsActive: true } last] ? last : null;

    public string CreateSaveData() => GetLastActiveCommand()?.GetSaveData() ?? "";

    public void LoadData(string? data)
    {
        _commands.Clear();
        if (!string.IsNullOrEmpty(data) && IKCommand.LoadData(data) is { } command)
            _commands.Add(command);
    }

    /// <summary>
    /// The pose follows the incoming command's linear progress, the weight both curves. With linear
    /// 1 s curves, after 0.25 s the pose is a quarter of the way and the weights 0.75 and 0.25 add
    /// up to 1; other curves may exceed 1, hence the cap.
    /// </summary>
    private static LimbGoal Blend(IKCommand from, IKCommand to) =>
        new(
            Vector3.Lerp(from.Position, to.Position, to.ProportionAlong),
            Maths.Lerp(from.Rotation, to.Rotation, to.ProportionAlong),
            MathF.Min(from.ActualWeight + to.ActualWeight, 1)
        );
}
