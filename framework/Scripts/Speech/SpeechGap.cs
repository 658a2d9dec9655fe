namespace TLW;

/// <summary>A position in a line's text where a token stood: a pause, a change of expression or a custom event.</summary>
public readonly record struct SpeechGap
{
    /// <summary>A timed pause.</summary>
    public SpeechGap(int characterIndex, float waitTime)
    {
        this.characterIndex = characterIndex;
        this.waitTime = waitTime;
    }

    /// <summary>A pause that lasts until the player skips it.</summary>
    public SpeechGap(int characterIndex, bool pauseIsIndefinite)
        : this(characterIndex, waitTime: -1) => this.pauseIsIndefinite = pauseIsIndefinite;

    public SpeechGap(int characterIndex, int expressionID)
        : this(characterIndex, waitTime: -1) => this.expressionID = expressionID;

    public SpeechGap(int characterIndex, string tokenKey, string tokenValue)
        : this(characterIndex, waitTime: 0)
    {
        this.tokenKey = tokenKey;
        this.tokenValue = tokenValue;
    }

    public int characterIndex { get; init; }

    /// <summary>Seconds; 0 for a custom token, -1 for an indefinite pause or an expression.</summary>
    public float waitTime { get; }
    public bool pauseIsIndefinite { get; }
    public int expressionID { get; } = -1;
    public string tokenKey { get; } = "";
    public string tokenValue { get; } = "";

    internal bool IsTimedOrCustom => waitTime >= 0;

    public void CallEvent(Speech speech)
    {
        if (tokenValue.Length > 0)
            EventManager.Call_OnSpeechToken(speech, tokenKey, tokenValue);
    }
}
