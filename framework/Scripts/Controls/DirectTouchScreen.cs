namespace TLW;

/// <summary>How touches give direct movement.</summary>
public enum DirectTouchScreen
{
    DragBased,
    CustomInput,
}
