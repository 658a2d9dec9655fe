namespace Corvel;

/// <summary>Flags that tell the story layer how to treat an object.</summary>
public sealed class MetadataTagger : Component
{
    /// <summary>A playable character's own hotspot: it offers talking, and items used on it are handed over.</summary>
    public bool isPlayerHotspot;

    /// <summary>Items used on this hotspot fall back to the sections for characters.</summary>
    public bool isNpcHotspot;

    /// <summary>Without a walk-to marker, the player stays where they are.</summary>
    public bool hotspotDoNothing;

    /// <summary>Looking only turns the player, also when there is a walk-to marker.</summary>
    public bool hotspotIgnoreMarkerOnLook;
    public bool hotspotTriggersAutosave;
    public bool hotspotIgnoreRegions;

    /// <summary>Silences the warning about a hotspot without interactions.</summary>
    public bool hotspotRequiresNoInteraction;

    /// <summary>On a character's sprite child: the footstep material that it has on any ground.</summary>
    public string hardcodedFootstepMaterial = "";

    /// <summary>False for an object without a tagger, whatever the predicate.</summary>
    public static bool Check(GameObject gameObject, Predicate<MetadataTagger> predicate) =>
        gameObject.Get<MetadataTagger>() is { } tagger && predicate(tagger);

    public static bool Check(Component component, Predicate<MetadataTagger> predicate) => Check(component.GameObject, predicate);
}
