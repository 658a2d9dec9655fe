namespace TLW;

/// <summary>How a hotspot and what to do with it are chosen.</summary>
public enum TLW_InteractionMethod
{
    ContextSensitive,
    ChooseInteractionThenHotspot,
    ChooseHotspotThenInteraction,
    CustomScript,
}
