using System.Collections;

namespace TLW;

/// <summary>A character that the player can control.</summary>
public class Player : NPC
{
    public DetectHotspots? hotspotDetector;
    public PlayerMoveLock runningLocked;
    public bool upMovementLocked;
    public bool downMovementLocked;
    public bool leftMovementLocked;
    public bool rightMovementLocked;
    public bool freeAimLocked;
    public bool toggleRun;

    /// <summary>The camera in his head, if he has one.</summary>
    public Transform? FirstPersonCamera { get; private set; }

    public int ID { get; set; }
    public override bool IsPlayer => true;

    /// <summary>Whether he belongs to the scene, not to the game.</summary>
    public bool IsLocalPlayer() => ID <= -2;
    public bool IsFollowingActivePlayerAcrossScenes() => false;
    public void RemoveFromScene(bool immediately = false) => throw new NotImplementedException();
    public PlayerData SaveData(PlayerData playerData) => playerData;

    public IEnumerator LoadData(PlayerData playerData)
    {
        yield break;
    }
}
