namespace TLW;

/// <summary>What shows the mouth shapes.</summary>
public enum LipSyncOutput
{
    Portrait,
    PortraitAndGameObject,
    GameObjectTexture,
}
