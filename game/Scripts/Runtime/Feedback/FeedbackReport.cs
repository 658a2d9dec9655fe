using System.Globalization;
using System.Text;

namespace Veskar;

/// <summary>What a player has written, with the sections and files that the game adds. It is stored as a folder.</summary>
public sealed class FeedbackReport(string summary, string details)
{
    public const string FileName = "report.txt";

    private readonly OrderedDictionary<string, List<string>> _sections = [];
    private readonly Dictionary<string, byte[]> _attachments = [];

    public void AppendLine(string section, string line)
    {
        _sections.TryAdd(section, []);
        _sections[section].Add(line);
    }

    public void AttachFile(string fileName, byte[] content) => _attachments[fileName] = content;

    /// <summary>Writes the report into a new folder, named after the time and never after the player's text, and returns its path.</summary>
    public string Save(string parentFolder)
    {
        string name = DateTime.Now.ToString("'Feedback-'yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture);
        string folder = Path.Combine(parentFolder, name);
        for (int number = 2; Path.Exists(folder); number++)
            folder = Path.Combine(parentFolder, $"{name}-{number}");

        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, FileName), ComposeText());
        foreach ((string fileName, byte[] content) in _attachments)
            File.WriteAllBytes(Path.Combine(folder, fileName), content);
        return folder;
    }

    private string ComposeText()
    {
        StringBuilder text = new StringBuilder().AppendLine(summary).AppendLine().AppendLine(details);
        foreach ((string section, List<string> lines) in _sections)
            text.AppendLine().AppendLine(section).AppendJoin(Environment.NewLine, lines).AppendLine();
        return text.ToString();
    }
}
