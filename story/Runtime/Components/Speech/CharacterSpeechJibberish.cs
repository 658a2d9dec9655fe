namespace Corvel;

/// <summary>A character's gibberish voice: the clips from which <see cref="RuntimeSpeechJibberish"/> picks one for each line.</summary>
public sealed class CharacterSpeechJibberish : Component
{
    public List<AudioClip> audioClips = [];

    /// <summary>Where the clips came from; a note for authors.</summary>
    public string jibberishFolder = "";
}
