namespace TLW;

/// <summary>What a shake does to the picture.</summary>
public enum CameraShakeEffect
{
    Translate,
    Rotate,
    TranslateAndRotate,
}
