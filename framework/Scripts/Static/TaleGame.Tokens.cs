using System.Text.RegularExpressions;

namespace TLW;

/// <summary>Text tokens such as "[var:3]", which are replaced by their current value.</summary>
public static partial class TaleGame
{
    // A variable may contain its own token, which would otherwise expand forever.
    private const int MaxTokenPasses = 100;
    private const int MaxTokenGrowth = 10_000;

    /// <summary>What the tokens of a text may refer to, besides the game as a whole.</summary>
    private readonly record struct TokenScope(int Language, LocalVariables? Locals, List<ActionParameter>? Parameters)
    {
        public ActionParameter? Parameter(string id) =>
            SaveText.TryInt(id, out int number) ? Parameters?.Find(parameter => parameter.ID == number) : null;
    }

    /// <summary>
    /// Each token's prefix, and a function from the text between prefix and "]" to its replacement. Null leaves the token in the
    /// text, where the author will see it.
    /// </summary>
    private static readonly (string Prefix, Func<string, TokenScope, string?> Text)[] _tokens =
    [
        ("[line:", (id, _) => LineText(id)),
        ("[param:", (id, scope) => scope.Parameter(id)?.GetValueAsString()),
        ("[paramval:", (id, scope) => ParameterText(scope.Parameter(id), scope.Language)),
        ("[paramlabel:", (id, scope) => scope.Parameter(id)?.GetLabel()),
        ("[var:", (id, scope) => GlobalText(id, scope.Language)),
        ("[Var:", (id, scope) => GlobalText(id, scope.Language)),
        ("[localvar:", (id, scope) => LocalText(id, scope)),
        ("[compvar:", (ids, scope) => ComponentText(ids, scope.Language)),
    ];

    public static string ConvertTokens(string text) => ConvertTokens(text, Options.GetLanguage());

    /// <summary>
    /// Replaces tokens such as "[var:3]": first those that scripts supply, then those of the table above, repeatedly so that
    /// nested tokens expand too, and last the custom tokens.
    /// </summary>
    public static string ConvertTokens(
        string text,
        int languageNumber,
        LocalVariables? localVariables = null,
        List<ActionParameter>? parameters = null
    )
    {
        if (!App.IsPlaying || string.IsNullOrEmpty(text) || !text.Contains('['))
            return text;

        text = ConvertScriptTokens(text);
        TokenScope scope = new(languageNumber, localVariables, parameters);
        int maxLength = text.Length + MaxTokenGrowth;
        for (int pass = 0; pass < MaxTokenPasses && text.Length <= maxLength; pass++)
        {
            string before = text;
            foreach ((string prefix, Func<string, TokenScope, string?> textOf) in _tokens)
                text = ConvertFirst(text, prefix, textOf, scope);
            if (text == before)
                break;
        }
        return KickStarter.Optional.runtimeVariables?.ConvertCustomTokens(text) ?? text;
    }

    private static string ConvertScriptTokens(string text)
    {
        if (KickStarter.Optional.runtimeVariables is not { } variables)
            return text;

        foreach (string key in variables.TextEventTokenKeys)
            if (key.Length > 0)
                text = Regex.Replace(text, $@"\[{Regex.Escape(key)}:([^\]]+)\]", token =>
                    EventManager.Call_OnRequestTextTokenReplacement(key, token.Groups[1].Value)
                );
        return text;
    }

    /// <summary>Replaces every occurrence of the first token with this prefix.</summary>
    private static string ConvertFirst(string text, string prefix, Func<string, TokenScope, string?> textOf, TokenScope scope)
    {
        int start = text.IndexOf(prefix, StringComparison.Ordinal);
        if (start < 0)
            return text;

        int valueStart = start + prefix.Length;
        int end = text.IndexOf(']', valueStart);
        if (end <= valueStart)
            return text;

        string? replacement = textOf(text[valueStart..end], scope);
        return replacement is null ? text : text.Replace(text[start..(end + 1)], replacement);
    }

    private static string? LineText(string id)
    {
        string? line = SaveText.TryInt(id, out int lineID)
            ? KickStarter.Optional.runtimeLanguages?.GetCurrentLanguageText(lineID)
            : null;
        return string.IsNullOrEmpty(line) ? null : line;
    }

    private static string? ParameterText(ActionParameter? parameter, int language) =>
        parameter?.GetVariable()?.GetValue(language) ?? parameter?.GetValueAsString();

    private static string? GlobalText(string id, int language) =>
        SaveText.TryInt(id, out int number) ? GlobalVariables.GetVariable(number, synchronise: true)?.GetValue(language) : null;

    private static string? LocalText(string id, TokenScope scope) =>
        SaveText.TryInt(id, out int number) ? LocalVariables.GetVariable(number, scope.Locals)?.GetValue(scope.Language) : null;

    /// <summary>"owner:variable", the owner by its constant ID.</summary>
    private static string? ComponentText(string ids, int language)
    {
        int colon = ids.IndexOf(':');
        if (
            colon < 0
            || !SaveText.TryInt(ids.AsSpan(..colon), out int owner)
            || !SaveText.TryInt(ids.AsSpan(colon + 1), out int number)
        )
            return null;
        return owner == 0 ? null : ConstantID.GetComponent<Variables>(owner)?.GetVariable(number)?.GetValue(language);
    }
}
