/*
 * Checks which folder SaveFolder.For picks for the shipped content and for other content, whose
 * game.json is written into a temporary folder that Dispose removes.
 */
namespace Veskar.Tests;

public sealed class SaveFolderTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("veskar").FullName;

    [Fact]
    public void This_game_keeps_the_folder_of_its_older_saves() =>
        Assert.Equal(Path.Combine("data", "Veskar"), SaveFolder.For(Play.ShippedContent, "data"));

    /// <summary>
    /// In the second case the leading dots go, and each slash, colon and question mark becomes an
    /// underscore. Without a usable product name, the name of the content folder stands in.
    /// </summary>
    [Theory]
    [InlineData("""{ "product": "The Garden", /* a remark */ }""", "The Garden")]
    [InlineData("""{ "product": "../Act 1/2: Ebb?" }""", "_Act 1_2_ Ebb_")]
    [InlineData("""{ "product": ".." }""", "Content")]
    [InlineData("""{ "scenes": [] }""", "Content")]
    [InlineData("""{ "product": """, "Content")]
    public void Another_game_has_a_folder_of_its_own(string project, string expected)
    {
        string content = Directory.CreateDirectory(Path.Combine(_folder, "Content")).FullName;
        File.WriteAllText(Path.Combine(content, "game.json"), project);
        Assert.Equal(Path.Combine("data", "Veskar", "Other", expected), SaveFolder.For(content, "data"));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
