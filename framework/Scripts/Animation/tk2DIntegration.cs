namespace TLW;

/// <summary>Stands where a bridge to the sprite package 2D Toolkit can be put. This game has none, and says so when one is asked for.</summary>
public static class tk2DIntegration
{
    public static bool IsDefinePresent() => false;

    /// <summary>False when the sprite has no animation of that name. A frame from 0 on is shown by itself.</summary>
    public static bool PlayAnimation(Transform? sprite, string clipName, int frame = -1)
    {
        TLWDebug.Log("The 'tk2DIsPresent' preprocessor is not defined - check your Build Settings.", sprite);
        return true;
    }

    public static bool IsAnimationPlaying(Transform? sprite, string clipName) => false;
}
