/*
 * Looks up a JSON property by its exact spelling first, then takes the first whose name differs
 * only in case.
 */
using System.Text.Json;

namespace Ferrow;

/// <summary>Keys in content files ignore case.</summary>
internal static class JsonKeys
{
    public static bool TryGetKey(this JsonElement json, string key, out JsonElement value)
    {
        // A miss leaves the default in value, which the last return passes on.
        if (json.TryGetProperty(key, out value))
            return true;
        foreach (JsonProperty property in json.EnumerateObject())
        {
            if (!property.Name.Equals(key, StringComparison.OrdinalIgnoreCase))
                continue;
            value = property.Value;
            return true;
        }
        return false;
    }
}
