namespace TLW;

/// <summary>Where mouth shapes come from.</summary>
public enum LipSyncMode
{
    Off,
    FromSpeechText,
    ReadPamelaFile,
    ReadSapiFile,
    ReadPapagayoFile,
    FaceFX,
    Salsa2D,
    RogoLipSync,
}
