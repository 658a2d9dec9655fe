/*
 * Carries an object's visibility as plain fields, with fade, tint map and colour channels stored
 * separately beside the ID and prevention flag inherited from RememberData.
 */
namespace TLW;

/// <summary>An object's visibility, running fade, tint and colour.</summary>
public class VisibilityData : RememberData
{
    public bool isOn;
    public bool isFading;
    public bool isFadingIn;
    public float fadeTime;
    public float fadeStartTime;
    public float fadeAlpha;

    public bool useDefaultTintMap;
    public int tintMapID;
    public float tintIntensity;

    public float colourR;
    public float colourG;
    public float colourB;
    public float colourA;
}
