namespace Ferrow;

/// <summary>The project file <c>game.json</c>: what holds for the whole game.</summary>
internal sealed class Project
{
    public string Name = "";
    public string Version = "";
    public float Step = 0.02f;
    public System.Numerics.Vector2 Gravity = new(0, -9.81f);

    public static Project Read(string folder) => new();
}
