/*
 * Builds a Markdown reference by reflection over the framework's exported types. Write lists the
 * actions by category, then the events with summaries taken from their source comments, then the
 * records these refer to. AddEntry writes one entry and has Describe word each field, and Describe
 * puts the record types it meets into a shared set that the last section works through. Defaults
 * are read from newly created instances, so the types listed need a constructor without
 * parameters.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.Serialization;
using System.Text;
using System.Text.RegularExpressions;

namespace TLW.Tests;

/// <summary>Writes the authors' reference of all actions and events from their classes.</summary>
internal static partial class ActionReference
{
    /// <summary>
    /// These are not listed as actions themselves, and FieldsOf stops at them, so their fields are
    /// not repeated in each entry.
    /// </summary>
    private static readonly Type[] _sharedByActions = [typeof(Action), typeof(ActionCheck), typeof(ActionCheckMultiple)];
    private static readonly Assembly _framework = typeof(Action).Assembly;

    /// <summary>
    /// Matches a summary that stands directly before a public class whose name starts with Event.
    /// Singleline lets the text run over several lines.
    /// </summary>
    [GeneratedRegex(
        @"/// <summary>\s*(?<text>.*?)\s*</summary>\s*public (sealed )?class (?<name>Event\w+)",
        RegexOptions.Singleline
    )]
    private static partial Regex EventSummary { get; }

    /// <summary>
    /// Keeps the last part of a reference: "TLW.Sound.Play(int)" yields Play.
    /// </summary>
    [GeneratedRegex(@"<see cref=""(\w+\.)*(?<name>\w+)(\(.*?\))?""/>")]
    private static partial Regex CodeReference { get; }

    /// <param name="source">The folder of the framework's code, whose comments describe the events.</param>
    public static string Write(string source)
    {
        SortedSet<string> recordNames = new(StringComparer.Ordinal);
        StringBuilder text = new();

        text.Append("\n## Actions\n");
        // Sorted by the category's name and not its enum value. Grouping keeps the order of
        // KindsOf, so actions are sorted by name within a category.
        foreach (
            IGrouping<ActionCategory, Action> category in KindsOf<Action>().GroupBy(it => it.Category).OrderBy(it => $"{it.Key}")
        )
        {
            text.Append(CultureInfo.InvariantCulture, $"\n### {category.Key}\n\n");
            foreach (Action action in category)
                AddEntry(text, action, action.Description, _sharedByActions, recordNames);
        }

        text.Append("\n## Events\n\n");
        Dictionary<string, string> summaries = Directory
            .GetFiles(Path.Combine(source, "Scripts/Events"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => EventSummary.Matches(File.ReadAllText(file)))
            .ToDictionary(match => match.Groups["name"].Value, match => Plain(match.Groups["text"].Value));
        foreach (EventBase reaction in KindsOf<EventBase>())
        {
            string supplied = string.Join(", ", reaction.GetParameterReferences().Select(it => $"{it.Label} ({it.Type})"));
            // An event without a matching summary in the source makes this lookup throw, so a
            // missing description stops the writing.
            string summary = summaries[reaction.GetType().Name] + (supplied.Length > 0 ? $" Supplies: {supplied}." : "");
            AddEntry(text, reaction, summary, [typeof(EventBase)], recordNames);
        }

        text.Append("\n## Records\n\nWhat stands in the lists and fields above.\n\n");
        HashSet<string> written = [];
        // Describing a record can add further names, so the set is searched afresh each time
        // rather than enumerated while it changes. A name added late may sort before those already
        // written and still gets its turn. Records that refer to each other cause no endless loop,
        // as a written name is not taken again.
        while (recordNames.FirstOrDefault(name => !written.Contains(name)) is { } name)
        {
            written.Add(name);
            AddEntry(text, Activator.CreateInstance(_framework.GetType($"TLW.{name}")!)!, "", [], recordNames);
        }
        return text.ToString();
    }

    private static IEnumerable<T> KindsOf<T>() =>
        _framework
            .GetExportedTypes()
            .Where(type => type.IsSubclassOf(typeof(T)) && !type.IsAbstract && !_sharedByActions.Contains(type))
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (T)Activator.CreateInstance(type)!);

    private static void AddEntry(StringBuilder text, object it, string summary, Type[] shared, SortedSet<string> records)
    {
        List<string> fields = [];
        List<string> replacements = [];
        foreach (FieldInfo field in FieldsOf(it.GetType(), shared))
        {
            // Leaving out the first letter matches both "parameterID" and "ParameterID". Such
            // fields are gathered on a line of their own, without type or default.
            if (
                field.Name.EndsWith("arameterID", StringComparison.Ordinal)
                || field.Name.EndsWith("onstantID", StringComparison.Ordinal)
            )
                replacements.Add($"`{field.Name}`");
            else
                fields.Add($"`{field.Name}` {Describe(field.FieldType, field.GetValue(it), records)}");
        }

        text.Append(CultureInfo.InvariantCulture, $"- **`{it.GetType().Name}`**{(summary.Length > 0 ? " " : "")}{summary}\n");
        if (fields.Count > 0)
            text.Append(CultureInfo.InvariantCulture, $"  <br>{string.Join(" · ", fields)}\n");
        if (replacements.Count > 0)
            text.Append(CultureInfo.InvariantCulture, $"  <br>*IDs:* {string.Join(", ", replacements)}\n");
    }

    /// <summary>The fields that content can set, those of a base class first.</summary>
    private static IEnumerable<FieldInfo> FieldsOf(Type type, Type[] shared) =>
        type == typeof(object) || shared.Contains(type)
            ? []
            : FieldsOf(type.BaseType!, shared)
                .Concat(
                    type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
                        .Where(field => !field.IsDefined(typeof(IgnoreDataMemberAttribute)))
                );

    /// <summary>What a field takes. Its default comes first, or stands for the type.</summary>
    private static string Describe(Type type, object? value, SortedSet<string> records)
    {
        // A nullable field is described as its underlying type, so an int? that is null shows as
        // 0.
        type = Nullable.GetUnderlyingType(type) ?? type;
        // False sorts before true and the sort is stable, so the default moves to the front and
        // the rest keep their order: with B as default, A, B, C becomes B/A/C. Without a value
        // nothing moves.
        if (type.IsEnum)
            return string.Join("/", Enum.GetNames(type).OrderBy(name => name != $"{value}"));
        if (type == typeof(string))
            return $"\"{value}\"";
        if (type == typeof(bool))
            return value is true ? "true" : "false";
        if (type == typeof(float))
            return ((float)(value ?? 0f)).ToString("0.0###", CultureInfo.InvariantCulture);
        if (type == typeof(int))
            return string.Create(CultureInfo.InvariantCulture, $"{value ?? 0}");
        // Lists show what they hold and not their default: a List<string> gives [text]. Items that
        // are neither primitive nor text are described in turn, which also collects the records
        // found in lists.
        if (type.IsArray || typeof(IList).IsAssignableFrom(type))
        {
            Type item = type.GetElementType() ?? type.GetGenericArguments()[0];
            return $"[{(item.IsPrimitive || item == typeof(string) ? (item == typeof(string) ? "text" : "number") : Describe(item, null, records))}]";
        }
        // Types that Write can create and describe later are noted as records. Engine objects and
        // types without a public parameterless constructor are just named.
        if (
            type.Assembly == _framework
            && !typeof(FerrowObject).IsAssignableFrom(type)
            && type.GetConstructor(Type.EmptyTypes) is not null
        )
            records.Add(type.Name);
        return type.Name;
    }

    /// <summary>
    /// Joins a summary of several lines into one by cutting it at the comment marks and trimming
    /// the pieces.
    /// </summary>
    private static string Plain(string summary) =>
        string.Join(' ', CodeReference.Replace(summary, "`${name}`").Split("///").Select(line => line.Trim()));
}
