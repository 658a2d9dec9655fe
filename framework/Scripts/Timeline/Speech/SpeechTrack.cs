/*
 * Defines the speech track, which chooses a speaker and ties its clips to one mixer. CreateMixer
 * resolves the speaker, from the player or from the track's own references, then gives the mixer
 * to each speech clip, which needs it to create its behaviour. The mixer can call AssignPlayer
 * again later if the player was absent. The translation methods expose a clip's text and line ID
 * by clip index.
 */
namespace TLW;

/// <summary>Whether a line lasts by its own rules or exactly as long as its clip.</summary>
public enum SpeechTrackPlaybackMode
{
    Natural,
    ClipDuration,
}

/// <summary>A timeline track whose clips are the lines of one speaker, or of the narrator when it names none.</summary>
public class SpeechTrack : Track, ITranslatable
{
    public bool isPlayerLine;
    public int playerID = -1;
    public GameObject? speakerObject;
    public int speakerConstantID;
    public SpeechTrackPlaybackMode playbackMode;

    public string GetTranslatableString(int index) => GetData(index)?.messageText ?? "";

    public int GetTranslationID(int index) => GetData(index)?.lineID ?? -1;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Speech;

    public override TrackMixer CreateMixer(Director director)
    {
        SpeechPlayableMixer mixer = new(this, isPlayerLine ? AssignPlayer() : FindSpeaker(director));
        foreach (SpeechPlayableClip clip in Clips.OfType<SpeechPlayableClip>())
        {
            clip.Mixer = mixer;
            clip.Name = clip.speechPlayableData.messageText is { Length: > 0 } text ? text : "Speech text";
        }
        return mixer;
    }

    internal Player? AssignPlayer()
    {
        SettingsManager settings = KickStarter.settingsManager;
        // Without player switching, or with a negative ID, the line belongs to the current player.
        if (settings.playerSwitching != PlayerSwitching.Allow || playerID < 0)
            return KickStarter.player;
        if (settings.GetPlayerPrefab(playerID) is not { } entry)
        {
            TLWDebug.LogWarning($"No Player prefab found with ID = {playerID}");
            return null;
        }
        Player? player = entry.GetSceneInstance();
        if (player is null)
            TLWDebug.LogWarning($"Cannot assign Player with ID = {playerID} because they are not currently in the scene.");
        return player;
    }

    /// <summary>
    /// An index out of range or a clip of another kind gives null, which callers turn into empty
    /// text or ID -1.
    /// </summary>
    private SpeechPlayableData? GetData(int index) => (Clips.ElementAtOrDefault(index) as SpeechPlayableClip)?.speechPlayableData;

    private Char? FindSpeaker(Director director)
    {
        // The track's own object replaces the director's binding. If it has no Char, the binding
        // is not tried; the constant ID comes next.
        if (TrackInputs.FindBound<Char>(speakerObject.OrNull() ?? director.GetBinding(this)) is { } speaker)
            return speaker;
        if (speakerConstantID == 0 || !App.IsPlaying)
            return null;
        Char? found = ConstantID.GetComponent<Char>(speakerConstantID);
        if (found is null)
            TLWDebug.LogWarning($"Speech Track {Name} cannot find speaker with Constant ID = {speakerConstantID}");
        return found;
    }
}
