using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.XPath;

namespace TLW;

/// <summary>Shared utilities: formulas, save-text escaping and names here, the rest in partial files by subject.</summary>
public static partial class TaleGame
{
    private static readonly XPathNavigator _emptyDocument = new XPathDocument(new StringReader("<r/>")).CreateNavigator();

    public static References? GetReferences() => Resource.References;

    /// <summary>Evaluates a formula such as "2 + 3 * 4" or "7 % 3". An invalid one gives 0.</summary>
    public static double CalculateFormula(string formula)
    {
        string expression = Exponents().Replace(formula, static match => WithoutExponent(match.ValueSpan));
        expression = Operators().Replace(expression, " $1 ").Replace("/", " div ").Replace("%", " mod ");
        try
        {
            // Unbalanced brackets can turn the formula into a comparison, which gives no number.
            if (_emptyDocument.Evaluate($"number({expression})") is double result)
                return result;
        }
        catch (XPathException) { }
        TLWDebug.LogWarning($"Cannot compute formula: {formula}");
        return 0;
    }

    /// <summary>Escapes free text for a save text, whose fields are separated by ":" and "|".</summary>
    public static string PrepareStringForSaving(string? text) =>
        string.IsNullOrEmpty(text) ? "" : text.Replace("|", "*PIPE*").Replace(":", "*COLON*");

    public static string PrepareStringForLoading(string? text) =>
        string.IsNullOrEmpty(text) ? "" : text.Replace("*PIPE*", "|").Replace("*COLON*", ":");

    /// <summary>The name itself if no scene object has it, or else with the first free number from 2 appended.</summary>
    public static string UniqueName(string name)
    {
        string unique = name;
        for (int number = 2; Scenes.Find(unique) != null; number++)
            unique = name + number;
        return unique;
    }

    /// <summary>Joins two texts in the reading order of a language.</summary>
    public static string CombineLanguageString(string text1, string text2, int languageIndex, bool separateWithSpace = true)
    {
        if (string.IsNullOrEmpty(text1))
            return text2;
        if (string.IsNullOrEmpty(text2))
            return text1;

        bool isReversed = KickStarter.Optional.runtimeLanguages?.LanguageReadsRightToLeft(languageIndex) ?? false;
        (string first, string second) = isReversed ? (text2, text1) : (text1, text2);
        return separateWithSpace ? $"{first} {second}" : first + second;
    }

    /// <summary>The angle between two directions in degrees, positive anticlockwise.</summary>
    public static float SignedAngle(Vector2 from, Vector2 to)
    {
        float angle = Maths.Angle(new Vector3(from, 0), new Vector3(to, 0));
        return from.X * to.Y - from.Y * to.X >= 0 ? angle : -angle;
    }

    /// <summary>XPath knows no scientific notation, in which very small and very large variables are written.</summary>
    private static string WithoutExponent(ReadOnlySpan<char> number) =>
        double.Parse(number, CultureInfo.InvariantCulture).ToString("F50", CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\b\d+(\.\d+)?[eE][\+\-]?\d+\b")]
    private static partial Regex Exponents();

    // A name may contain a minus, so operators need space around them to be read as such.
    [GeneratedRegex(@"([\+\-\*\^])")]
    private static partial Regex Operators();
}
