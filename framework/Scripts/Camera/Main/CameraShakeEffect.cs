namespace TLW;

/// <summary>How a shake moves the view.</summary>
public enum CameraShakeEffect
{
    Translate,
    Rotate,
    TranslateAndRotate,
}
