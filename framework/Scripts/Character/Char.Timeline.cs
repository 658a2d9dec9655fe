namespace TLW;

/// <summary>What a timeline does with him while it plays.</summary>
public partial class Char
{
    private bool _isUnderTimelineControl;

    public void OnEnterTimeline(Director director, int trackIndex)
    {
        if (_isUnderTimelineControl)
            return;
        _isUnderTimelineControl = true;
        EventManager.Call_OnCharacterTimeline(this, director, trackIndex, true);
    }

    public void OnExitTimeline(Director director, int trackIndex)
    {
        if (!_isUnderTimelineControl)
            return;
        _isUnderTimelineControl = false;
        EventManager.Call_OnCharacterTimeline(this, director, trackIndex, false);
    }
}
