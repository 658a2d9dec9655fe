using System.Diagnostics.CodeAnalysis;
using System.Reflection;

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
        data is { playerData: not null }
        && RequiredTexts<MainData>.AreIn(data.mainData)
        && HasNoGaps(data.mainData.persistentScriptData)
        && HasNoGaps(data.playerData)
        && data.playerData.TrueForAll(player => HasNoGaps(player.playerScriptData) && HasPlace(player));

    private static bool IsComplete(SingleLevelData? scene) =>
        RequiredTexts<SingleLevelData>.AreIn(scene)
        && HasNoGaps(scene.allScriptData)
        && HasNoGaps(scene.allTransformData)
        && HasNoGaps(scene.allSceneItemSpawnData ?? []);

    private static bool HasNoGaps<T>(List<T>? list)
        where T : class => list != null && list.TrueForAll(RequiredTexts<T>.AreIn);

    /// <summary>A player or a camera at no real position would leave the picture empty.</summary>
    private static bool HasPlace(PlayerData player)
    {
        float[] values =
        [
            player.playerLocX,
            player.playerLocY,
            player.playerLocZ,
            player.playerRotY,
            player.mainCameraLocX,
            player.mainCameraLocY,
            player.mainCameraLocZ,
            player.mainCameraRotX,
            player.mainCameraRotY,
            player.mainCameraRotZ,
        ];
        return Array.TrueForAll(values, float.IsFinite);
    }

    /// <summary>The text fields of a record that are never null.</summary>
    private static class RequiredTexts<T>
        where T : class
    {
        private static readonly FieldInfo[] _fields = Array.FindAll(typeof(T).GetFields(), IsRequiredText);

        public static bool AreIn([NotNullWhen(true)] T? record) =>
            record != null && Array.TrueForAll(_fields, field => field.GetValue(record) != null);

        private static bool IsRequiredText(FieldInfo field) =>
            field.FieldType == typeof(string)
            && !field.IsStatic
            && new NullabilityInfoContext().Create(field).ReadState == NullabilityState.NotNull;
    }
}
