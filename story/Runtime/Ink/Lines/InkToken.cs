namespace Corvel;

/// <summary>
/// A command or a tag: a name and parameters, which the <c>Next…</c> readers take from left to right. A reader without
/// arguments demands its parameter. With <c>throwOnFail: false</c> it answers none instead and leaves the parameter to the next
/// reader, which is how optional parameters are read. A parameter that nobody has read is an error.
/// </summary>
public abstract partial class InkToken : InkLine
{
    public enum SetHotspotState
    {
        On,
        Off,
        Toggle,
    }

    public string tokenName = "";

    /// <summary>The text between the parentheses as it was written; none for a pause line or a tag.</summary>
    public string? parametersText;
    public string[] parameters = [];

    /// <summary>The next parameter to read.</summary>
    public int paramIndex;
    public bool isAsync;

    /// <summary>In a design-time check: whether the parameter checked last was an inline expression.</summary>
    public bool isLastParamRuntimeValue;

    public bool HasMoreParams => paramIndex < parameters.Length;

    public string CurrentParamText() =>
        HasMoreParams ? parameters[paramIndex] : throw new InkParseException("No more parameters passed to command");

    /// <summary>Whether a parameter is left for a reader of <typeparamref name="T"/>.</summary>
    public bool CheckParam<T>(bool throwOnFail = true)
    {
        if (!HasMoreParams)
            return throwOnFail ? throw new InkObjectReferenceException($"No {typeof(T).Name} param passed") : false;
        isLastParamRuntimeValue = InkUtils.IsRuntimeValue(parameters[paramIndex]);
        return true;
    }

    public void CheckMaxParamCount(int maxCount)
    {
        if (parameters.Length > maxCount)
            throw new InkParseException($"The maximum number of parameters for this tag is {maxCount}");
    }

    public string NextString() => NextString(true)!;

    public string? NextString(bool throwOnFail) => Next<string, string>(GetString, throwOnFail);

    public int NextInt() => NextInt(true)!.Value;

    public int? NextInt(bool throwOnFail) => Next<int, int?>(GetInt, throwOnFail);

    public float NextFloat() => NextFloat(true)!.Value;

    public float? NextFloat(bool throwOnFail) => Next<float, float?>(GetFloat, throwOnFail);

    public bool NextBool() => NextBool(true)!.Value;

    public bool? NextBool(bool throwOnFail) => Next<bool, bool?>(GetBool, throwOnFail);

    public T NextEnum<T>()
        where T : struct, Enum => NextEnum<T>(true)!.Value;

    public T? NextEnum<T>(bool throwOnFail, bool ignoreCase = true)
        where T : struct, Enum => Next<T, T?>((text, isThrowing) => GetEnum<T>(text, isThrowing, ignoreCase), throwOnFail);

    public string NextStringInRange(IEnumerable<string> values) => NextStringInRange(values, true)!;

    /// <summary>A parameter that is there must be one of the values, whatever <paramref name="throwOnFail"/> says.</summary>
    public string? NextStringInRange(IEnumerable<string> values, bool throwOnFail)
    {
        string? text = NextString(throwOnFail);
        if (text is null || isLastParamRuntimeValue || values.Contains(text))
            return text;
        throw new InkParseException($"String \"{text}\" not found in range");
    }

    /// <summary>True for the word, in any letter case.</summary>
    public bool NextBoolString(string trueString, bool throwOnFail = true) => NextWord(trueString, null, throwOnFail) ?? false;

    public bool NextBoolString(string trueString, string falseString) => NextWord(trueString, falseString, true)!.Value;

    /// <summary>True for the first word and false for the second, in any letter case.</summary>
    public bool? NextBoolString(string trueString, string falseString, bool throwOnFail) =>
        NextWord(trueString, falseString, throwOnFail);

    /// <summary>Reads the optional word "async". The command stores the answer in <see cref="isAsync"/>.</summary>
    public bool NextAsync() => NextBoolString("async", throwOnFail: false);

    /// <summary>Reads the optional word "release", which stands in the place of a value.</summary>
    public bool NextRelease() => NextBoolString("release", throwOnFail: false);

    public bool NextStartEnd() => NextStartEnd(true)!.Value;

    public bool? NextStartEnd(bool throwOnFail) => NextWord("start", "end", throwOnFail);

    public bool NextOnOff() => NextOnOff(true)!.Value;

    public bool? NextOnOff(bool throwOnFail) => NextWord("on", "off", throwOnFail);

    public bool NextTrueFalse() => NextTrueFalse(true)!.Value;

    public bool? NextTrueFalse(bool throwOnFail) => NextWord("true", "false", throwOnFail);

    public bool NextShowHide() => NextShowHide(true)!.Value;

    public bool? NextShowHide(bool throwOnFail) => NextWord("show", "hide", throwOnFail);

    public bool NextInOut() => NextInOut(true)!.Value;

    public bool? NextInOut(bool throwOnFail) => NextWord("in", "out", throwOnFail);

    public bool NextAddRemove() => NextAddRemove(true)!.Value;

    public bool? NextAddRemove(bool throwOnFail) => NextWord("add", "remove", throwOnFail);

    public bool NextStartedCompleted() => NextStartedCompleted(true)!.Value;

    public bool? NextStartedCompleted(bool throwOnFail) => NextWord("started", "completed", throwOnFail);

    public bool NextPushPop() => NextPushPop(true)!.Value;

    public bool? NextPushPop(bool throwOnFail) => NextWord("push", "pop", throwOnFail);

    public bool NextPlayStop() => NextPlayStop(true)!.Value;

    public bool? NextPlayStop(bool throwOnFail) => NextWord("play", "stop", throwOnFail);

    public string NextUrl() => NextUrl(true)!;

    /// <summary>A web address, or a token for one of the addresses in the game settings.</summary>
    public string? NextUrl(bool throwOnFail)
    {
        string? text = NextString(throwOnFail);
        if (text is null || isLastParamRuntimeValue)
            return text;
        string url = text switch
        {
            LibraryConstants.Ink_FeedbackUrlToken => SettingsResolver.Settings.FeedbackUrl,
            LibraryConstants.Ink_SurveyUrlToken => SettingsResolver.Settings.SurveyUrl,
            LibraryConstants.Ink_DiscordUrlToken => SettingsResolver.Settings.DiscordUrl,
            _ => text,
        };
        if (url.StartsWith("http", stringComparison))
            return url;
        return throwOnFail ? throw new InkParseException($"Invalid URL \"{url}\"") : null;
    }

    public string NextSceneName(bool isInkVar) => NextSceneName(isInkVar, true)!;

    /// <param name="isInkVar">The parameter is an item of the story's scene list, such as "_Lamp_Room".</param>
    public string? NextSceneName(bool isInkVar, bool throwOnFail)
    {
        string? name = NextString(throwOnFail);
        if (string.IsNullOrWhiteSpace(name) || (isInkVar && !App.IsPlaying))
            return name;
        if (isInkVar)
            name = InkUtils.InkListItemNameToGameName(name);
        // The configuration ignores letter case, but the engine would find no such scene to load.
        if (SettingsResolver.GetSceneByName(name, isThrowing: false) is { } scene)
            return scene.Name;
        return throwOnFail ? throw new InkObjectReferenceException(InkUtils.DescribeUnknownScene(name)) : name;
    }

    public string? NextGameState(bool throwOnFail = true) => Next<string, string>(GetGameState, throwOnFail);

    protected override void AfterBindInk()
    {
        if (HasMoreParams)
            throw new InkParseException($"Unused parameter: \"{parameters[paramIndex]}\"");
    }

    protected override void ReferenceToExternalGameObjectFound(string text) => paramIndex++;

    /// <summary>For a word that must not be left blank once its place in the parameter list exists.</summary>
    protected void RefuseBlankParam(string words)
    {
        if (HasMoreParams && string.IsNullOrWhiteSpace(CurrentParamText()))
            throw MissingWord(words);
    }

    /// <summary>Converts the current parameter, and moves on when that gave a value.</summary>
    /// <typeparam name="TWord">The type that the message names when no parameter is left.</typeparam>
    private TResult? Next<TWord, TResult>(Func<string, bool, TResult?> convert, bool throwOnFail)
    {
        if (!CheckParam<TWord>(throwOnFail))
            return default;
        TResult? value = convert(parameters[paramIndex], throwOnFail);
        if (value is not null)
            paramIndex++;
        return value;
    }

    private bool? NextWord(string trueString, string? falseString, bool throwOnFail)
    {
        if (!CheckParam<string>(throwOnFail))
            return null;
        string text = GetString(parameters[paramIndex], throwOnFail);
        bool isTrue = text.Equals(trueString, stringComparison);
        if (isTrue || text.Equals(falseString, stringComparison))
        {
            paramIndex++;
            return isTrue;
        }
        if (!throwOnFail)
            return null;
        string words = falseString is null ? trueString : $"{trueString}/{falseString}";
        throw isLastParamRuntimeValue ? MissingWord(words) : new InkParseException($"Invalid {words} param: \"{text}\"");
    }

    private static InkObjectReferenceException MissingWord(string words) => new($"Missing {words} param");
}
