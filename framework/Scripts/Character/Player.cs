namespace TLW;

/// <summary>A character that the player can control.</summary>
public class Player : NPC
{
    public DetectHotspots? hotspotDetector;

    public int ID { get; set; }
    public override bool IsPlayer => true;

    /// <summary>Whether he belongs to the scene, not to the game.</summary>
    public bool IsLocalPlayer() => ID <= -2;
    public void RemoveFromScene(bool immediately = false) => throw new NotImplementedException();
}
