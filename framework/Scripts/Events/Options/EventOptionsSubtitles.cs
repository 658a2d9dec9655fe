/*
 * Runs when the subtitle option changes, in either direction. The new setting goes along as a
 * Boolean, so a listener that wants one direction must test the value itself.
 */
namespace TLW;

/// <summary>Subtitles are turned on or off.</summary>
public class EventOptionsSubtitles : EventBase
{
    public override string EventName => "OnChangeSubtitles";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.Boolean, "Subtitles on")];

    public override void Register() => EventManager.OnChangeSubtitles += OnChangeSubtitles;

    public override void Unregister() => EventManager.OnChangeSubtitles -= OnChangeSubtitles;

    private void OnChangeSubtitles(bool showSubtitles) => Run(showSubtitles);
}
