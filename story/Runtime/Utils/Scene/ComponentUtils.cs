/*
 * Overwrites a marker's layer, its sprite's sorting order and, on a player start, the scene choice
 * and fade-in, and reports whether any of them differed before.
 */
namespace Corvel;

/// <summary>Gives the framework's scene markers the settings that the story layer expects. For content tools.</summary>
public static class ComponentUtils
{
    public static void ProcessMarker(Marker marker) => ProcessMarker(marker, out _);

    public static void ProcessMarker(Marker marker, out bool isUpdated)
    {
        int layer = SettingsResolver.Settings.EditorOnlyLayerNr;
        isUpdated = marker.GameObject.Layer != layer;
        marker.GameObject.Layer = layer;

        if (marker.GameObject.Get<SpriteRenderer>() is { } renderer)
        {
            // The comparison must come before the assignment, and |= keeps an earlier difference,
            // so a wrong layer alone still reports true.
            isUpdated |= renderer.Order != LibraryConstants.MarkerSortingOrder;
            renderer.Order = LibraryConstants.MarkerSortingOrder;
        }
        if (marker is PlayerStart playerStart)
        {
            isUpdated |= playerStart.chooseSceneBy != ChooseSceneBy.Name || playerStart.fadeInOnStart;
            playerStart.chooseSceneBy = ChooseSceneBy.Name;
            playerStart.fadeInOnStart = false;
        }
    }
}
