namespace TLW.Tests;

/// <summary>Records its name each time it starts, runs for a number of frames, and takes the given output.</summary>
public class ActionNote : Action
{
    public string note = "";
    public int frames;
    public int output;
    public int sockets = 1;
    public bool runsWhenSkipped;

    private int _left;

    public static List<string> Notes { get; } = [];

    public ActionNote() { }

    public ActionNote(string note, int frames = 0)
    {
        this.note = note;
        this.frames = frames;
    }

    /// <summary>Called when the action starts or is skipped.</summary>
    public System.Action? OnRun { get; set; }

    public override int NumSockets => sockets;
    public override bool RunNormallyWhenSkip => runsWhenSkipped;

    public override int GetNextOutputIndex() => output;

    /// <summary>What has been noted since the last call.</summary>
    public static string TakeNotes()
    {
        string notes = string.Join(' ', Notes);
        Notes.Clear();
        return notes;
    }

    public override float Run()
    {
        if (!isRunning)
        {
            Notes.Add(note);
            OnRun?.Invoke();
            _left = frames;
        }
        isRunning = _left-- > 0;
        return isRunning ? defaultPauseTime : 0;
    }

    public override void Skip()
    {
        Notes.Add($"{note} (skipped)");
        OnRun?.Invoke();
    }
}
