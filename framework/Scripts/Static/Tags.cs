namespace TLW;

/// <summary>The engine's tags that the framework compares with.</summary>
public static class Tags
{
    public const string mainCamera = "MainCamera";
}
