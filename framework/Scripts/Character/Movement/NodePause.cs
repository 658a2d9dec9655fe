using System.Collections;

namespace TLW;

/// <summary>A character's wait at a path node: for a time, or until the node's command list has ended.</summary>
internal sealed class NodePause(Char character)
{
    private float _endTime;
    private Routine? _command;
    private ActionList? _commandList;

    public bool IsActive { get; private set; }

    public void Begin(float seconds)
    {
        End();
        IsActive = true;
        _endTime = Time.Now + seconds;
    }

    /// <summary>Runs the command after the delay, then waits for the list that it returns.</summary>
    public void Begin(float delay, Func<ActionList?> runCommand)
    {
        Begin(float.PositiveInfinity);
        _command = character.StartRoutine(RunCommand(delay, runCommand));
    }

    public bool IsOver()
    {
        if (_commandList.Alive())
            return !_commandList.IsAboutToStart && !KickStarter.actionListManager.IsListRunning(_commandList);

        // The coroutine is also done when the character was deactivated before the command ran.
        return Time.Now > _endTime || _command is { IsDone: true };
    }

    /// <summary>A command that has not run yet is dropped with the pause.</summary>
    public void End()
    {
        _command?.Stop();
        _command = null;
        _commandList = null;
        IsActive = false;
    }

    private IEnumerator RunCommand(float delay, Func<ActionList?> runCommand)
    {
        if (delay > 0)
            yield return new Wait(delay);
        if (runCommand() is { } list)
            _commandList = list;
    }
}
