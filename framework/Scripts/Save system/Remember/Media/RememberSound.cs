using System.Collections;

namespace TLW;

/// <summary>Saves a sound's playback position, volume and fades, and by default its clip.</summary>
public class RememberSound : Remember
{
    public bool saveClip = true;

    private Sound? Sound => GameObject.Get<Sound>();

    /// <summary>Whether the sound plays on through scene changes. Music and ambience are saved in the main record.</summary>
    internal bool IsLasting => Sound is { surviveSceneChange: true } and not Soundtrack;

    internal void Stop() => Sound?.Stop();

    public override string SaveData() => Sound is { } sound ? Write(sound.GetSaveData(new SoundData())) : "";

    public override IEnumerator LoadDataCo(string stringData)
    {
        // Music and ambience are saved in the main record.
        if (Sound is not ({ } sound and not Soundtrack) || Read<SoundData>(stringData) is not { } data)
            yield break;
        if (sound.surviveSceneChange && !KickStarter.saveSystem.IsRestoringSavedGame)
            yield break;

        if (saveClip && data.isPlaying && sound.audioSource is { } source)
            yield return AssetLoader.Restore(source.Clip, data.clipID, clip => source.Clip = clip);
        sound.LoadData(data);
    }
}
