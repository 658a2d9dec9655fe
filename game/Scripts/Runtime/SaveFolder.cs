using System.Text.Json;

namespace Veskar;

/// <summary>
/// Where a game keeps its saves. The folder goes by the game's name, because the program also plays other games, whose content
/// takes the place of this one's or lies in any folder.
/// </summary>
public static class SaveFolder
{
    private const string OurProduct = "The Lamp at Low Tide";
    private const string Program = "Veskar";
    private const string NotInNames = "\\/:*?\"<>|";

    private static readonly JsonDocumentOptions _lenient = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    /// <summary>The folder, below that of the user's application data, for the game whose content is given.</summary>
    public static string For(string content, string applicationData)
    {
        string product = ReadProduct(content);
        if (product == OurProduct)
            return Path.Combine(applicationData, Program);
        string name = string.Concat(
            product.Select(letter => char.IsControl(letter) || NotInNames.Contains(letter) ? '_' : letter)
        );
        name = name.Trim(' ', '.');
        return Path.Combine(applicationData, Program, "Other", name == "" ? new DirectoryInfo(content).Name : name);
    }

    private static string ReadProduct(string content)
    {
        try
        {
            using JsonDocument project = JsonDocument.Parse(File.ReadAllText(Path.Combine(content, "game.json")), _lenient);
            return project.RootElement.GetProperty("product").GetString() ?? "";
        }
        catch (Exception exception)
            when (exception
                    is IOException
                        or UnauthorizedAccessException
                        or JsonException
                        or KeyNotFoundException
                        or InvalidOperationException
            )
        {
            // The game may have no name. Whatever else is wrong with the file, the engine reports when it reads it.
            return "";
        }
    }
}
