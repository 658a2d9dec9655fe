namespace TLW;

/// <summary>The two halves of a save slot, decoded and checked.</summary>
internal sealed record SavedGame(SaveData Main, List<SingleLevelData> Scenes)
{
    /// <summary>The record of the character that was being played, which also names the saved scene.</summary>
    public PlayerData? CurrentPlayer => Main.playerData.Find(player => player.playerID == Main.mainData.currentPlayerID);

    /// <summary>Decodes a stored slot without touching the running game. Throws when the slot is damaged.</summary>
    public static SavedGame Decode(string storedText)
    {
        string text = KickStarter.settingsManager.saveCompression ? SlotText.Decompress(storedText) : storedText;
        SaveData? main = Serializer.Decode<SaveData>(SlotText.MainPart(text), SaveSystem.FileFormatHandler);
        if (!IsComplete(main))
            throw new InvalidDataException("Its main record cannot be read.");

        List<SingleLevelData>? scenes = SaveSystem.ExtractSceneData(text);
        if (scenes == null || !scenes.TrueForAll(IsComplete))
            throw new InvalidDataException("Its scene list cannot be read.");
        return new SavedGame(main!, scenes);
    }

    // Every format can encode null where the records promise a value.
    private static bool IsComplete(SaveData? data) =>
        data is { mainData: not null, playerData: not null }
        && HasNoGaps(data.mainData.persistentScriptData)
        && data.playerData.TrueForAll(player => HasNoGaps(player?.playerScriptData));

    private static bool IsComplete(SingleLevelData? scene) =>
        scene != null
        && HasNoGaps(scene.allScriptData)
        && HasNoGaps(scene.allTransformData)
        && HasNoGaps(scene.allSceneItemSpawnData ?? []);

    private static bool HasNoGaps<T>(List<T>? list) => list != null && list.TrueForAll(item => item != null);
}
