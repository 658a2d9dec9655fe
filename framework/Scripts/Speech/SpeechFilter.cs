/*
 * Tests a line by three filters: background or blocking, who speaks, and how far off the speaker
 * is. Speech.HasConditions accepts a line only if all three agree. A filter value without a case
 * of its own lets the line through.
 */
namespace TLW;

/// <summary>The tests by which a subtitle menu or a stop action picks its lines.</summary>
internal static class SpeechFilter
{
    public static bool Accepts(SpeechMenuLimit limit, bool isBackground) =>
        limit switch
        {
            SpeechMenuLimit.BlockingOnly => !isBackground,
            SpeechMenuLimit.BackgroundOnly => isBackground,
            _ => true,
        };

    /// <summary>
    /// Narration has no speaker, so it fails both tests by name, even the one that excludes names.
    /// </summary>
    public static bool Accepts(SpeechMenuType type, string characterNames, Char? speaker) =>
        type switch
        {
            SpeechMenuType.CharactersOnly => speaker is not null,
            SpeechMenuType.NarrationOnly => speaker is null,
            SpeechMenuType.SpecificCharactersOnly => speaker is not null && IsListed(speaker, characterNames),
            SpeechMenuType.AllExceptSpecificCharacters => speaker is not null && !IsListed(speaker, characterNames),
            _ => true,
        };

    public static bool Accepts(SpeechProximityLimit limit, float distance, Char? speaker)
    {
        // Narration has no position to measure, so it passes, as does a distance of zero or less.
        if (distance <= 0 || speaker is null)
            return true;
        Component? listener = limit switch
        {
            SpeechProximityLimit.LimitByDistanceToPlayer => KickStarter.player,
            SpeechProximityLimit.LimitByDistanceToCamera => KickStarter.CameraMain,
            _ => null,
        };
        // Without a living listener the limit is dropped; a speaker exactly at the distance
        // passes.
        return !listener.Alive() || Vector3.Distance(listener.Transform.Position, speaker.Transform.Position) <= distance;
    }

    /// <summary>
    /// Names must match exactly, spaces and case included: "Anna;Player" accepts Anna and whoever
    /// KickStarter.player is now.
    /// </summary>
    private static bool IsListed(Char speaker, ReadOnlySpan<char> names)
    {
        foreach (Range range in names.Split(';'))
        {
            ReadOnlySpan<char> name = names[range];
            if (name.SequenceEqual(speaker.GetName(0)) || (name is "Player" && speaker == KickStarter.player))
                return true;
        }
        return false;
    }
}
