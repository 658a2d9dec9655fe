/*
 * Turns a list of slots into one line of text and back. Write asks each stack for its entry
 * through GetSaveData, which comes back to WriteEntry with the switch data added. Read cuts the
 * text at "|" and hands the pieces to ReadEntry, which builds an InvInstance whose constructor
 * calls ReadProperties. WriteEntry and ReadEntry must agree on the field order, since fields are
 * found by position alone.
 */
namespace TLW;

/// <summary>
/// The saved form of a collection: one entry a slot, joined by "|". An entry is
/// "itemID:count:properties:disabled interactions:disabled combinations:scene item", such as "4:3:0_7#1_red_-1:2#5:#:".
/// </summary>
internal static class InventoryText
{
    private const int EmptySlotID = -1;

    /// <summary>Gaps are only saved where the player can arrange the items.</summary>
    private static string EmptyEntry => KickStarter.settingsManager.canReorderItems ? "-1:0:_:_:_:_|" : "";

    public static string Write(List<InvInstance?> slots)
    {
        string text = string.Concat(slots.Select(static slot => slot?.GetSaveData() ?? EmptyEntry));
        // Each entry closes with "|", so the last character is cut off; the length check is needed
        // because slicing an empty string this way would throw.
        return text.Length > 0 ? text[..^1] : "";
    }

    public static string WriteEntry(InvInstance item, string disabledInteractions, string disabledCombinations)
    {
        if (!InvInstance.IsValid(item))
            return EmptyEntry;

        string properties =
            item.invVars.Count == 0 ? "_" : string.Join('#', item.invVars.Select(static property => property.GetSaveData()));
        string sceneItem = TaleGame.PrepareStringForSaving(item.sceneItemRememberData);
        return $"{SaveText.Of(item.itemID)}:{SaveText.Of(item.count)}:{properties}:{disabledInteractions}:{disabledCombinations}:{sceneItem}|";
    }

    public static List<InvInstance?> Read(string? text)
    {
        List<InvInstance?> slots = [];
        foreach (string entry in (text ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            // A saved gap becomes a null slot, so the items after it keep their index, whereas an
            // entry that ReadEntry rejects adds no slot and later items move up.
            if (SaveText.Int(entry.Split(':')[0]) == EmptySlotID)
                slots.Add(null);
            else if (ReadEntry(entry) is { } item)
                slots.Add(item);
        }
        return slots;
    }

    public static InvInstance? ReadEntry(string entry)
    {
        if (entry.Length == 0)
            return null;

        string[] fields = entry.TrimEnd('|').Split(':');
        if (fields.Length < 2 || !SaveText.TryInt(fields[0], out int itemID))
        {
            TLWDebug.LogWarning($"Skipping the malformed inventory entry '{entry}'.");
            return null;
        }
        if (itemID < 0)
            return null;

        // Entries with only an ID and a count are accepted, and missing later fields read as empty
        // text.
        string Field(int index) => index < fields.Length ? fields[index] : "";
        return new InvInstance(
            itemID,
            SaveText.Int(fields[1]),
            Field(2),
            Field(3),
            Field(4),
            TaleGame.PrepareStringForLoading(Field(5))
        );
    }

    public static void ReadProperties(string text, List<InvVar> properties)
    {
        // For "0_7#1_red_-1", property 0 receives the pieces "0", "7" and property 1 receives "1",
        // "red", "-1". IDs that the list lacks are ignored, and properties that the text omits
        // keep their current value.
        foreach (string part in text.Split('#'))
        {
            string[] pieces = part.Split('_');
            if (pieces.Length > 1 && SaveText.TryInt(pieces[0], out int id))
                properties.Find(property => property.id == id)?.LoadData(pieces);
        }
    }
}
