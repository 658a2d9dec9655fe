using System.Text.Json;

namespace Ferrow;

/// <summary>Holds the preferences in memory and writes them to their file.</summary>
internal sealed class PreferenceStore
{
    private const string File = "preferences.json";
    private const double SecondsBetweenWrites = 0.5;

    private Dictionary<string, object>? _values; // strings and integers
    private bool _hasChanged;
    private bool _cannotSave;
    private double _lastWrite = double.NegativeInfinity;

    private Dictionary<string, object> Values => _values ??= Read();

    public object? Get(string key) => Values.GetValueOrDefault(key);

    public void Set(string key, object? value)
    {
        if (Equals(Get(key), value))
            return;
        if (value is null)
            Values.Remove(key);
        else
            Values[key] = value;
        _hasChanged = true;
    }

    /// <summary>Writes changes, at most twice a second.</summary>
    public void Save()
    {
        if (_hasChanged && GameRun.Current.Clock.RealNow - _lastWrite >= SecondsBetweenWrites)
            SaveNow();
    }

    /// <summary>Writes changes now. A failure is logged once, and the write is retried until it succeeds.</summary>
    public void SaveNow()
    {
        if (!_hasChanged)
            return;
        _lastWrite = GameRun.Current.Clock.RealNow;
        try
        {
            Flush();
        }
        catch (Exception exception) when (IsDiskError(exception))
        {
            if (!_cannotSave)
                Log.Error($"The preferences cannot be saved: {exception.Message}");
            _cannotSave = true;
        }
    }

    public void Flush()
    {
        if (_hasChanged)
            Storage.Write(File, JsonSerializer.SerializeToUtf8Bytes(Values));
        _hasChanged = _cannotSave = false;
    }

    private static Dictionary<string, object> Read()
    {
        try
        {
            return Storage.Read(File) is { } data ? Read(data) : [];
        }
        catch (Exception exception) when (IsDiskError(exception))
        {
            Log.Error($"The preferences cannot be read: {exception.Message}");
            return [];
        }
    }

    private static Dictionary<string, object> Read(byte[] data)
    {
        try
        {
            Dictionary<string, JsonElement> values = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(data)
                ?? throw new JsonException("there is nothing in them");
            return values.ToDictionary(
                static entry => entry.Key,
                static entry =>
                    entry.Value.ValueKind == JsonValueKind.Number ? (object)entry.Value.GetInt32() : entry.Value.GetString()!
            );
        }
        catch (Exception exception) when (exception is JsonException or FormatException or InvalidOperationException)
        {
            // The next change will overwrite the file, so the damaged one is kept aside.
            Log.Error($"The preferences are damaged and begin anew: {exception.Message}");
            Storage.Write("damaged-" + File, data);
            return [];
        }
    }

    /// <summary>True for errors such as a full disk or a read-only folder, which must not crash the game.</summary>
    private static bool IsDiskError(Exception exception) => exception is IOException or UnauthorizedAccessException;
}
