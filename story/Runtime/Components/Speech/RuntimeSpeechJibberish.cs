namespace Corvel;

/// <summary>Loops one of the speaker's gibberish clips during every line that has no recorded voice. The speech's end stops it.</summary>
public sealed class RuntimeSpeechJibberish : Component
{
    private readonly Dictionary<string, SpeechInfo> _previousByCharacter = [];

    public override void OnWake() => EventManager.OnStartSpeech_Alt += OnStartSpeech;

    public override void OnDestroy() => EventManager.OnStartSpeech_Alt -= OnStartSpeech;

    /// <summary>A repeated line keeps its clip; any other line gets a different clip than the one before.</summary>
    public AudioClip? GetRandomClip(Char speakingCharacter, string speechText)
    {
        if (speakingCharacter.GameObject.Get<CharacterSpeechJibberish>()?.audioClips is not { } clips)
        {
            Ferrow.Log.Warning($"No CharacterSpeechJibberish component found on character '{speakingCharacter.Name}'");
            return null;
        }
        if (clips.Count <= 1)
            return clips.FirstOrDefault();

        SpeechInfo previous = _previousByCharacter.GetValueOrDefault(speakingCharacter.Name, new SpeechInfo(null, -1));
        int index = previous.PreviousIndex;
        if (speechText != previous.PreviousText || index >= clips.Count)
        {
            while (index == previous.PreviousIndex)
                index = Chance.Int(0, clips.Count);
        }
        _previousByCharacter[speakingCharacter.Name] = new SpeechInfo(speechText, index);
        return clips[index];
    }

    private void OnStartSpeech(Speech speech)
    {
        // A recorded line ends when its source stops, which a looping clip never does.
        if (speech.hasAudio || speech.GetSpeakingCharacter() is not { } speaker)
            return;
        if (GetRandomClip(speaker, speech.FullText) is not { } clip)
            return;
        if (speaker.speechAudioSource.OrNull() is not { } source)
        {
            Log.Warning($"Character \"{speaker.Name}\" has gibberish clips but no speech audio source", speaker);
            return;
        }
        source.Clip = clip;
        source.IsLooping = true;
        source.Play();
    }

    private readonly record struct SpeechInfo(string? PreviousText, int PreviousIndex);
}
