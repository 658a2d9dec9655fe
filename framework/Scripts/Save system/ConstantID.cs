namespace TLW;

/// <summary>Gives a scene object a number that is the same in every run and every saved game; 0 means none.</summary>
public class ConstantID : RegisteredComponent
{
    public int constantID;

    /// <summary>Set on what belongs to a template that survives scene changes: to a player, or to the persistent engine object.</summary>
    public bool retainInPrefab;

    /// <summary>What is kept of the object when its scene is left or the game is saved.</summary>
    public virtual string SaveData() => "";

    /// <summary>The object's identity by its number; of several scenes, the main one counts first.</summary>
    public static ConstantID? GetComponent(int constantID) => GetComponent<ConstantID>(constantID);

    /// <summary>A component on the object that bears the number.</summary>
    public static T? GetComponent<T>(int constantID)
        where T : class =>
        constantID == 0
            ? null
            : KickStarter.Optional.stateHandler?.ConstantIDManager.GetComponent<T>(
                constantID,
                prioritisePersistentOrMainScene: true
            );

    /// <summary>A component on the object of that scene that bears the number.</summary>
    public static T? GetComponent<T>(int constantID, Scene scene)
        where T : class =>
        constantID == 0
            ? null
            : KickStarter.Optional.stateHandler?.ConstantIDManager.GetComponent<T>(
                constantID,
                scene,
                sceneOnlyPrioritises: false
            );
}
