/*
 * Turns text or a phoneme file into mouth shapes, each the index of a phoneme group with a start
 * time. ReadText and ReadFile both end in Add, which looks up the group and appends to one shared
 * list; GetShapes returns it sorted. Times count from the moment a shape is added, so reading
 * should happen as the line starts.
 */
namespace TLW;

/// <summary>Builds the timed mouth shapes of one line, from its text or from the file of a phoneme tool.</summary>
internal sealed class LipSyncReader(List<string> phonemes, float speed)
{
    private const float TextFps = 15;
    /// <summary>
    /// Text is matched in pieces of at most this length, so a longer spelling is found only in
    /// files.
    /// </summary>
    private const int LongestSpelling = 5;

    /// <summary>
    /// An entry such as "B/M/P" becomes one group of lower-case spellings, and its position is the
    /// shape's index.
    /// </summary>
    private readonly string[][] _groups = [.. phonemes.Select(group => group.ToLowerInvariant().Split('/'))];
    /// <summary>
    /// Starts with shape 0, so the list is never empty.
    /// </summary>
    private readonly List<LipSyncShape> _shapes = [new LipSyncShape(0, Time.Now)];
    private int _unreadableLines;

    /// <summary>Sorted by time; shapes of equal time keep their order.</summary>
    public List<LipSyncShape> GetShapes() => [.. _shapes.OrderBy(shape => shape.timeIndex)];

    /// <summary>Matches the text against the spellings, longest first. With a clip the shapes spread over its length.</summary>
    public void ReadText(string text, AudioClip? clip)
    {
        text = RemoveBetween(RemoveBetween(text, '<', '>'), '[', ']').ToLowerInvariant();
        // At speed 1, 30 characters last 30 / 15 = 2 seconds. A clip of 4 seconds gives a scale of
        // 2, which puts character 15 at 2 seconds, halfway.
        float timeScale = clip.Alive() ? clip.Length / (text.Length / speed / TextFps) : 1;
        for (int i = 0; i < text.Length; )
        {
            int length = Math.Min(LongestSpelling, text.Length - i);
            while (length > 0 && FindGroup(text.Substring(i, length)) < 0)
                length--;
            if (length > 0)
                Add(text.Substring(i, length), timeScale * i, TextFps);
            // A character without a match is stepped over and adds no shape.
            i += Math.Max(1, length);
        }
    }

    public void ReadFile(LipSyncMode mode, TextAsset file)
    {
        string[] lines = file.Text.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
        if (mode == LipSyncMode.ReadPamelaFile)
            ReadPamela(lines);
        else if (mode == LipSyncMode.ReadSapiFile)
            ReadSapi(lines);
        else if (mode == LipSyncMode.ReadPapagayoFile)
            ReadPapagayo(lines);
        if (_unreadableLines > 0)
            TLWDebug.LogWarning($"Lipsync file '{file.Name}' has {_unreadableLines} line(s) that cannot be read.", file);
    }

    private static string RemoveBetween(string text, char open, char close)
    {
        // Ends when an opening mark has no closing one after it; that remainder stays in the text.
        while (text.IndexOf(open) is var start and >= 0 && text.IndexOf(close, start) is var end and >= 0)
            text = text.Remove(start, end - start + 1);
        return text;
    }

    /// <summary>A header, then "[Speech]", then "frame:phoneme" lines whose phonemes end in a stress digit.</summary>
    private void ReadPamela(string[] lines)
    {
        float fps = 24;
        bool isInSpeech = false;
        foreach (string line in lines)
        {
            string[] fields = line.Split(':');
            // "12:AH1" gives phoneme "AH" at frame 12. Header lines also contain colons, hence the
            // wait for "[Speech]".
            if (isInSpeech && fields.Length > 1)
                Add(fields[1].Length > 0 ? fields[1][..^1] : "", fields[0], fps);
            else if (line.Contains("[Speech]"))
                isInSpeech = true;
            else if (line.Contains("framespersecond:"))
                fps = ReadFps(fields[1]) ?? fps;
        }
    }

    private float? ReadFps(string text)
    {
        // The rate is a divisor later, so zero and negative values are refused and the caller
        // keeps its previous rate.
        if (SaveText.TryFloat(text, out float fps) && fps > 0)
            return fps;
        _unreadableLines++;
        return null;
    }

    /// <summary>"phn start end score phoneme" lines.</summary>
    private void ReadSapi(string[] lines)
    {
        foreach (string line in lines.Where(line => line.StartsWith("phn ", StringComparison.Ordinal)))
        {
            // "phn 30 45 0 ah" starts "ah" at 30 / 60 = 0.5 seconds at speed 1; the end and score
            // are ignored.
            if (line.Split(' ') is [_, string time, _, _, string phoneme, ..])
                Add(phoneme, time, fps: 60);
            else
                _unreadableLines++;
        }
    }

    /// <summary>"frame phoneme" lines.</summary>
    private void ReadPapagayo(string[] lines)
    {
        foreach (string line in lines)
            if (!line.Contains("MohoSwitch") && line.Split(' ') is [string frame, string phoneme])
                Add(phoneme, frame, fps: 24);
    }

    private void Add(string phoneme, string timeText, float fps)
    {
        if (SaveText.TryFloat(timeText, out float time))
            Add(phoneme.ToLowerInvariant(), time, fps);
        else
            _unreadableLines++;
    }

    /// <summary>
    /// An unknown phoneme gives -1, which becomes shape 0.
    /// </summary>
    private void Add(string spelling, float time, float fps) =>
        _shapes.Add(new LipSyncShape(Math.Max(0, FindGroup(spelling)), time, speed, fps));

    /// <summary>
    /// If a spelling is in several groups, the first one wins.
    /// </summary>
    private int FindGroup(string spelling) => Array.FindIndex(_groups, group => group.Contains(spelling));
}
