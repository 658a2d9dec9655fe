namespace Ferrow;

public static class Assets
{
    public static T? Find<T>(string path) where T : FerrowObject => throw null!;
    public static void FindAll<T>(List<T> into, string folder = "") where T : FerrowObject => throw null!;
    public static AssetLoad<T> Load<T>(string key) where T : FerrowObject => throw null!;
    public static void ReleaseUnused() => throw null!;
}
