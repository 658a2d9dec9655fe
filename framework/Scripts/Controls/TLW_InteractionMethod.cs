namespace TLW;

/// <summary>How hotspots and interactions are chosen.</summary>
public enum TLW_InteractionMethod
{
    ContextSensitive,
    ChooseInteractionThenHotspot,
    ChooseHotspotThenInteraction,
    CustomScript,
}
