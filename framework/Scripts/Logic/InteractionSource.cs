namespace TLW;

/// <summary>What a hotspot's buttons or a conversation's options run.</summary>
public enum InteractionSource
{
    InScene,
    AssetFile,
    CustomScript,
}
