/*
 * Reports the stages of a spoken line to subscribers and asks them for text to put in place of
 * tokens. Most stages have two events: one passes the speaker, text and line ID as separate
 * values, and its _Alt twin passes the Speech object. The matching Call_ method raises both, the
 * separate values first, so a listener needs only one of the two. The methods keep no state and do
 * not check the order of stages, so the caller must raise them in sequence.
 */
namespace TLW;

/// <summary>Speech: lines that begin, scroll, end or are skipped, and the tokens in their texts.</summary>
public partial class EventManager
{
    public delegate void Delegate_StartSpeech(Char? speakingCharacter, string speechText, int lineID);
    public delegate void Delegate_StopSpeech(Char? speakingCharacter);
    public delegate void Delegate_Speech(Speech speech);
    public delegate void Delegate_OnSkipSpeech(Speech speech, bool justCompletingScroll);
    public delegate void Delegate_SpeechToken(Char? speakingCharacter, int lineID, string tokenKey, string tokenValue);
    public delegate void Delegate_SpeechTokenAlt(Speech speech, string tokenKey, string tokenValue);
    /// <summary>
    /// Returns a value, unlike the notifications above. With several listeners all of them run, but
    /// only the result of the last one subscribed is used.
    /// </summary>
    public delegate string Delegate_OnRequestSpeechTokenReplacement(Speech speech, string tokenKey, string tokenValue);
    public delegate string Delegate_OnRequestTextTokenReplacement(string tokenKey, string tokenValue);
    public delegate void Delegate_OnLoadSpeechAssetBundle(int language);

    public static event Delegate_StartSpeech? OnStartSpeech;
    public static event Delegate_StartSpeech? OnStartSpeechScroll;
    public static event Delegate_StartSpeech? OnEndSpeechScroll;
    public static event Delegate_StartSpeech? OnCompleteSpeechScroll;
    public static event Delegate_StopSpeech? OnStopSpeech;
    public static event Delegate_Speech? OnStartSpeech_Alt;
    public static event Delegate_Speech? OnStartSpeechScroll_Alt;
    public static event Delegate_Speech? OnEndSpeechScroll_Alt;
    public static event Delegate_Speech? OnCompleteSpeechScroll_Alt;
    public static event Delegate_Speech? OnStopSpeech_Alt;
    public static event Delegate_OnSkipSpeech? OnSkipSpeech;
    public static event Delegate_SpeechToken? OnSpeechToken;
    public static event Delegate_SpeechTokenAlt? OnSpeechToken_Alt;
    /// <summary>
    /// If the first listener returns "Anna" and a later one returns null, the caller gets "", not
    /// "Anna", because the null of the last listener is what gets replaced. Having no listener also
    /// gives "".
    /// </summary>
    public static event Delegate_OnRequestSpeechTokenReplacement? OnRequestSpeechTokenReplacement;
    /// <summary>
    /// Has no Speech argument, so it also serves texts that nobody speaks. Null results and missing
    /// listeners are handled as for spoken lines.
    /// </summary>
    public static event Delegate_OnRequestTextTokenReplacement? OnRequestTextTokenReplacement;
    public static event Delegate_OnLoadSpeechAssetBundle? OnLoadSpeechAssetBundle;

    /// <summary>
    /// The speaker, text and line ID come from the caller and are not compared with the Speech
    /// object, so they must describe the same line, or the two kinds of listener will disagree. An
    /// exception from a listener reaches the caller and keeps the later listeners, including the
    /// _Alt ones, from running.
    /// </summary>
    public static void Call_OnStartSpeech(Speech speech, Char? speakingCharacter, string speechText, int lineID)
    {
        OnStartSpeech?.Invoke(speakingCharacter, speechText, lineID);
        OnStartSpeech_Alt?.Invoke(speech);
    }

    public static void Call_OnStartSpeechScroll(Speech speech, Char? speakingCharacter, string speechText, int lineID)
    {
        OnStartSpeechScroll?.Invoke(speakingCharacter, speechText, lineID);
        OnStartSpeechScroll_Alt?.Invoke(speech);
    }

    public static void Call_OnEndSpeechScroll(Speech speech, Char? speakingCharacter, string speechText, int lineID)
    {
        OnEndSpeechScroll?.Invoke(speakingCharacter, speechText, lineID);
        OnEndSpeechScroll_Alt?.Invoke(speech);
    }

    /// <summary>
    /// Separate from the end of the scroll: raising one does not raise the other, so a listener
    /// that needs both must subscribe to both.
    /// </summary>
    public static void Call_OnCompleteSpeechScroll(Speech speech, Char? speakingCharacter, string speechText, int lineID)
    {
        OnCompleteSpeechScroll?.Invoke(speakingCharacter, speechText, lineID);
        OnCompleteSpeechScroll_Alt?.Invoke(speech);
    }

    public static void Call_OnStopSpeech(Speech speech, Char? speakingCharacter)
    {
        OnStopSpeech?.Invoke(speakingCharacter);
        OnStopSpeech_Alt?.Invoke(speech);
    }

    /// <summary>
    /// A single event is enough here, as it already carries the Speech object. The flag is passed
    /// on unchanged.
    /// </summary>
    public static void Call_OnSkipSpeech(Speech speech, bool justCompletingScroll) =>
        OnSkipSpeech?.Invoke(speech, justCompletingScroll);

    /// <summary>
    /// Unlike the stages above, this takes the speaker and line ID from the Speech object itself.
    /// They are read only if OnSpeechToken has a listener, since ?. skips the arguments too.
    /// </summary>
    public static void Call_OnSpeechToken(Speech speech, string tokenKey, string tokenValue)
    {
        OnSpeechToken?.Invoke(speech.GetSpeakingCharacter(), speech.LineID, tokenKey, tokenValue);
        OnSpeechToken_Alt?.Invoke(speech, tokenKey, tokenValue);
    }

    /// <summary>The text that a script puts in place of a token of a spoken line.</summary>
    public static string Call_OnRequestSpeechTokenReplacement(Speech speech, string tokenKey, string tokenValue) =>
        OnRequestSpeechTokenReplacement?.Invoke(speech, tokenKey, tokenValue) ?? "";

    /// <summary>The text that a script puts in place of a token of any text.</summary>
    public static string Call_OnRequestTextTokenReplacement(string tokenKey, string tokenValue) =>
        OnRequestTextTokenReplacement?.Invoke(tokenKey, tokenValue) ?? "";

    public static void Call_OnLoadSpeechAssetBundle(int language) => OnLoadSpeechAssetBundle?.Invoke(language);
}
