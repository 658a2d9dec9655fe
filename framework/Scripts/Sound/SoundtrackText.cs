namespace TLW;

/// <summary>Writes and reads the save texts of a soundtrack. Records with too few fields are dropped.</summary>
internal static class SoundtrackText
{
    /// <summary>"trackID:loop:fadeTime:crossfade:overlap" for each entry, joined by "|".</summary>
    public static string WriteQueue(List<QueuedSoundtrack> queue) => string.Join('|', queue.Select(WriteEntry));

    public static IEnumerable<QueuedSoundtrack> ReadQueue(string? text)
    {
        foreach (string[] fields in Records(text, fieldCount: 4))
        {
            float fadeTime = ReadSeconds(fields[2]);
            yield return new QueuedSoundtrack(
                SaveText.Int(fields[0]),
                trackLoop: SaveText.Int(fields[1]) == 1,
                fadeTime,
                isCrossfade: SaveText.Int(fields[3]) == 1 && fadeTime > 0,
                loopingOverlapTime: fields.Length > 4 ? ReadSeconds(fields[4]) : 0
            );
        }
    }

    /// <summary>"trackID:sample" for each track, joined by "|".</summary>
    public static string WritePositions(OrderedDictionary<int, int> positions) =>
        string.Join('|', positions.Select(position => $"{SaveText.Of(position.Key)}:{SaveText.Of(position.Value)}"));

    public static void ReadPositions(string? text, OrderedDictionary<int, int> into)
    {
        into.Clear();
        foreach (string[] fields in Records(text, fieldCount: 2))
            into[SaveText.Int(fields[0])] = SaveText.Int(fields[1]);
    }

    private static string WriteEntry(QueuedSoundtrack entry) =>
        string.Join(
            ':',
            SaveText.Of(entry.trackID),
            entry.trackLoop ? "1" : "0",
            SaveText.Of(entry.fadeTime),
            entry.isCrossfade ? "1" : "0",
            SaveText.Of(entry.loopingOverlapTime)
        );

    private static IEnumerable<string[]> Records(string? text, int fieldCount) =>
        (text ?? "").Split('|').Select(record => record.Split(':')).Where(fields => fields.Length >= fieldCount);

    // Saves exist that were written with a decimal comma.
    private static float ReadSeconds(string text) => SaveText.Float(text.Replace(',', '.'));
}
