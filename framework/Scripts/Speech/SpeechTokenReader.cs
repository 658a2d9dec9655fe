using System.Text;

namespace TLW;

/// <summary>
/// Takes the speech tokens ("[wait]", "[wait:2]", "[hold]", "[continue]", "[expression:Sad]" and the game's own) out of a text
/// and notes where they stood. A token without its closing bracket stays plain text.
/// </summary>
internal sealed class SpeechTokenReader(Speech speech, string[] customKeys)
{
    private readonly StringBuilder _text = new();

    // The keys whose replacements are being read. Their own tokens stay plain text, or the expansion would never end.
    private readonly List<string> _expandingKeys = [];

    public List<SpeechGap> Gaps { get; } = [];
    public int ContinueIndex { get; private set; } = -1;
    public bool HoldForever { get; private set; }

    /// <summary>Returns the text without its tokens.</summary>
    public string DetermineGaps(string text)
    {
        Append(text);
        return _text.ToString();
    }

    private void Append(ReadOnlySpan<char> rest)
    {
        while (!rest.IsEmpty)
        {
            int end = rest[0] == '[' ? rest.IndexOf(']') : -1;
            if (end > 0 && ReadToken(rest[1..end]))
            {
                rest = rest[(end + 1)..];
                continue;
            }
            _text.Append(rest[0]);
            rest = rest[1..];
        }
    }

    private bool ReadToken(ReadOnlySpan<char> token)
    {
        int index = _text.Length;
        switch (token)
        {
            case "continue":
                ContinueIndex = index;
                return true;

            case "hold":
                HoldForever = true;
                if (ContinueIndex < 0)
                    ContinueIndex = index;
                return true;

            case "wait":
                Gaps.Add(new SpeechGap(index, pauseIsIndefinite: true));
                return true;
        }

        if (speech.speaker is { } speaker && HasKey(token, "expression", out string label))
        {
            Gaps.Add(new SpeechGap(index, expressionID: speaker.GetExpressionID(label)));
            return true;
        }
        if (HasKey(token, "wait", out string seconds))
        {
            // Infinity and NaN can be parsed, but would hold the line for ever.
            float time = SaveText.Float(seconds);
            Gaps.Add(new SpeechGap(index, waitTime: float.IsFinite(time) ? time : 0));
            return true;
        }
        return ReadCustomToken(token);
    }

    private bool ReadCustomToken(ReadOnlySpan<char> token)
    {
        foreach (string key in customKeys)
        {
            if (string.IsNullOrEmpty(key) || _expandingKeys.Contains(key) || !HasKey(token, key, out string value))
                continue;
            Gaps.Add(new SpeechGap(_text.Length, key, value));
            _expandingKeys.Add(key);
            Append(EventManager.Call_OnRequestSpeechTokenReplacement(speech, key, value));
            _expandingKeys.Remove(key);
            return true;
        }
        return false;
    }

    private static bool HasKey(ReadOnlySpan<char> token, string key, out string value)
    {
        bool hasKey = token.StartsWith(key) && token[key.Length..].StartsWith(':');
        value = hasKey ? token[(key.Length + 1)..].ToString() : "";
        return hasKey;
    }
}
