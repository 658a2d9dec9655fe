namespace TLW;

/// <summary>What a 2D Toolkit animation does at its end.</summary>
public enum WrapMode2D
{
    Once,
    Loop,
    PingPong,
}

/// <summary>The hook for the sprite package 2D Toolkit. The package is not included, so every request only logs its absence.</summary>
public static class tk2DIntegration
{
    public static bool IsDefinePresent() => false;

    public static bool Is2DtkSprite(GameObject? spriteObject) => false;

    /// <summary>False if the sprite has no animation of that name. A frame of 0 or more shows only that frame.</summary>
    public static bool PlayAnimation(Transform? sprite, string clipName, int frame = -1) =>
        PlayAnimation(sprite, clipName, false, WrapMode2D.Once, frame);

    public static bool PlayAnimation(Transform? sprite, string clipName, bool changeWrapMode, WrapMode2D wrapMode, int frame = -1)
    {
        LogAbsence(sprite);
        return true;
    }

    public static void StopAnimation(Transform? sprite) => LogAbsence(sprite);

    public static bool IsAnimationPlaying(Transform? sprite, string clipName) => false;

    private static void LogAbsence(Transform? sprite) =>
        TLWDebug.Log("The 'tk2DIsPresent' preprocessor is not defined - check your Build Settings.", sprite);
}
