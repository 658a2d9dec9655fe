namespace TLW;

/// <summary>Finds the interaction that an action names by type and index.</summary>
internal static class HotspotButtonLookup
{
    /// <summary>The examine button, or the use or inventory button at the index; null when there is none.</summary>
    public static Button? GetButtonAt(this Hotspot hotspot, InteractionType type, int index) =>
        type switch
        {
            InteractionType.Examine => hotspot.lookButton,
            InteractionType.Use => hotspot.useButtons.ElementAtOrDefault(index),
            _ => hotspot.invButtons.ElementAtOrDefault(index),
        };
}
