namespace TLW;

/// <summary>What a saved game knows about how an object is seen.</summary>
public class VisibilityData : RememberData
{
    public bool useDefaultTintMap;
    public int tintMapID;
    public float tintIntensity;
}
