/*
 * Runs when a line of speech starts or stops, as startStop selects, if it is spoken by the chosen
 * kind of speaker. A character's game object goes along as the value.
 */
namespace TLW;

/// <summary>A character or the narrator begins a line, or ends it.</summary>
public class EventSpeechStart : EventBase
{
    public StartStop startStop;
    public SpeakerType speakerType;

    public override string EventName => startStop == StartStop.Start ? "OnStartSpeech" : "OnStopSpeech";

    /// <summary>
    /// The narrator has no game object to offer, so no parameter is declared for that choice.
    /// </summary>
    public override ParameterReference[] GetParameterReferences() =>
        speakerType == SpeakerType.Character ? [new(ParameterType.GameObject, "Speaker")] : [];

    public override void Register()
    {
        EventManager.OnStartSpeech_Alt += OnStartSpeech;
        EventManager.OnStopSpeech_Alt += OnStopSpeech;
    }

    public override void Unregister()
    {
        EventManager.OnStartSpeech_Alt -= OnStartSpeech;
        EventManager.OnStopSpeech_Alt -= OnStopSpeech;
    }

    private void OnStartSpeech(Speech speech)
    {
        if (startStop == StartStop.Start && HasWantedSpeaker(speech))
            Run(speech.GetSpeakingCharacter()?.GameObject);
    }

    private void OnStopSpeech(Speech speech)
    {
        if (startStop == StartStop.Stop && HasWantedSpeaker(speech))
            Run(speech.GetSpeakingCharacter()?.GameObject);
    }

    /// <summary>
    /// A line without a speaking character counts as the narrator's. With speakerType set to
    /// Narrator, a null character gives Narrator == Narrator and passes, while a line by any
    /// character is refused.
    /// </summary>
    private bool HasWantedSpeaker(Speech speech) =>
        speakerType == (speech.GetSpeakingCharacter() is null ? SpeakerType.Narrator : SpeakerType.Character);

    public enum SpeakerType
    {
        Character,
        Narrator,
    }
}
