namespace TLW.Tests;

/// <summary>Helpers for a 2D scene with characters.</summary>
internal static class Characters
{
    public static TestRun OpenFlatScene(Action<SettingsManager>? set = null) => TestRun.Open("Yard", settings =>
        {
            settings.movingTurning = MovingTurning.Ferrow2D;
            set?.Invoke(settings);
        });

    /// <summary>An NPC at the scene's centre, facing away from the viewer.</summary>
    public static NPC AddCharacter(this TestRun _) => new GameObject("Ann").Add<NPC>();

    /// <summary>A copy of the player template.</summary>
    public static Player AddAnn() => Assets.Find<GameObject>("Characters/Ann")!.Copy().Get<Player>()!;

    public static Paths AddPath(this TestRun _, params Vector3[] nodes)
    {
        GameObject gameObject = new("Path");
        gameObject.Transform.Position = nodes[0];
        Paths path = gameObject.Add<Paths>();
        path.nodes = [.. nodes];
        return path;
    }
}
