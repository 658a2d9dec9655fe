namespace TLW;

/// <summary>Run-time copies of the speech manager's translatable lines, with the translations that were imported into them.</summary>
internal sealed class TranslationTable
{
    private readonly HashSet<int> _importedLanguages = [];
    private Dictionary<int, SpeechLine>? _lines;

    /// <summary>By line ID; built on first use.</summary>
    public Dictionary<int, SpeechLine> Lines => _lines ??= CopyLines();

    /// <summary>Whether the game translates texts of that type.</summary>
    public static bool Covers(TLW_TextType textType) =>
        KickStarter.Optional.speechManager?.IsTextTypeTranslatable(textType) ?? true;

    public void Clear()
    {
        _lines = null;
        _importedLanguages.Clear();
    }

    /// <summary>Copies the manager's lines again. Imported translations exist only in the old copies, so they are carried over.</summary>
    public void Rebuild()
    {
        Dictionary<int, SpeechLine>? oldLines = _lines;
        _lines = null;
        foreach (int language in _importedLanguages)
        foreach (SpeechLine line in Lines.Values)
        {
            string? imported = oldLines?.GetValueOrDefault(line.lineID)?.translationText.ElementAtOrDefault(language - 1);
            if (imported is not null)
                line.SetTranslation(language, imported);
        }
    }

    public void Set(int lineID, int language, string translation)
    {
        if (language <= 0 || !Lines.TryGetValue(lineID, out SpeechLine? line))
            return;
        line.SetTranslation(language, translation);
        _importedLanguages.Add(language);
    }

    /// <summary>Reads one column of a CSV table that has a header row and line IDs in its first column.</summary>
    public void Import(string csvText, int language, int column, bool ignoreEmptyCells)
    {
        // The grid has one spare column.
        if (CSVReader.SplitCsvGrid(csvText) is not { } grid || column >= grid.GetLength(0) - 1)
            return;
        for (int row = 1; row < grid.GetLength(1); row++)
        {
            string? idCell = grid[0, row];
            if (string.IsNullOrEmpty(idCell))
                continue;
            string translation = RuntimeLanguages.AddLineBreaks(grid[column, row]);
            if (!SaveText.TryInt(idCell, out int lineID))
                TLWDebug.LogWarning($"Error importing translation (ID:{idCell}) on row #{row}.");
            else if (translation.Length > 0 || !ignoreEmptyCells)
                Set(lineID, language, translation);
        }
    }

    private static Dictionary<int, SpeechLine> CopyLines()
    {
        Dictionary<int, SpeechLine> lines = new(KickStarter.speechManager.lines.Count);
        foreach (SpeechLine line in KickStarter.speechManager.lines)
            if (Covers(line.textType))
                lines.TryAdd(line.lineID, new SpeechLine(line));
        return lines;
    }
}
