namespace Corvel;

/// <summary>A scene in the settings file. (The framework's <see cref="TLW.SceneInfo"/> is a reference to a scene.)</summary>
public sealed class SceneInfo
{
    public string Name { get; set; } = "";
    public string MusicClip { get; set; } = "";
    public string AmbienceClip { get; set; } = "";
    public string FootstepMaterial { get; set; } = "";

    /// <summary>The players that can be played here; the first is the scene's default player.</summary>
    public List<string> Players { get; set; } = [];
    public List<string> PassivePlayers { get; set; } = [];
    public float WalkSpeedModifier { get; set; } = 1;
    public float RunSpeedModifier { get; set; } = 1;
    public float VerticalMovementModifier { get; set; } = 1;
}
