/*
 * Writes the two clip lists as asset references joined by bars, and loads them back one by one in
 * a coroutine. Each list is replaced only after its own clips have been gone through, so walking
 * and running sounds are restored independently.
 */
using System.Collections;

namespace TLW;

/// <summary>Saves the walking and running clips of a <see cref="FootstepSounds"/> component.</summary>
public class RememberFootstepSounds : Remember
{
    private FootstepSounds? Footsteps => GameObject.Get<FootstepSounds>();

    public override string SaveData() =>
        Write(
            new FootstepSoundData
            {
                walkSounds = ClipsText(Footsteps?.footstepSounds),
                runSounds = ClipsText(Footsteps?.runSounds),
            }
        );

    public override IEnumerator LoadDataCo(string stringData)
    {
        if (Footsteps is not { } footsteps || Read<FootstepSoundData>(stringData) is not { } data)
            yield break;

        yield return RestoreClips(data.walkSounds, clips => footsteps.footstepSounds = clips);
        yield return RestoreClips(data.runSounds, clips => footsteps.runSounds = clips);
    }

    /// <summary>
    /// A missing list gives null and a list without living clips gives an empty text. RestoreClips
    /// treats both alike and assigns nothing.
    /// </summary>
    private static string? ClipsText(List<AudioClip>? clips) =>
        clips == null ? null : string.Join('|', clips.Where(clip => clip.Alive()).Select(AssetLoader.GetAssetInstanceID));

    /// <summary>When none of the saved clips is found, the designed ones stay.</summary>
    private static IEnumerator RestoreClips(string? text, Action<List<AudioClip>> assign)
    {
        List<AudioClip> clips = [];
        // Waiting for each reference in turn keeps the clips in their saved order; one that adds
        // no clip just makes the list shorter.
        foreach (string reference in (text ?? "").Split('|'))
            yield return AssetLoader.Restore<AudioClip>(null, reference, clips.Add);
        if (clips.Count > 0)
            assign(clips);
    }
}
