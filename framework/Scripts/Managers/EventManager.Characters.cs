namespace TLW;

/// <summary>All characters: their paths, where they look, what they hold, and their steps.</summary>
public partial class EventManager
{
    public delegate void Delegate_OnCharacterSetPath(Char character, Paths path);
    public delegate void Delegate_OnCharacterEndPath(Char character, Paths path);
    public delegate void Delegate_OnCharacterReachNode(Char character, Paths path, int node);

    /// <summary>May change the destination before the character recalculates its path.</summary>
    public delegate void Delegate_OnCharacterRecalculatePathfind(Char character, ref Vector3 targetPosition);

    public delegate void Delegate_OnCharacterTeleport(Char character, Vector3 position, Quaternion rotation);
    public delegate void Delegate_OnSetLookDirection(Char character, Vector3 direction, bool isInstant);
    public delegate void Delegate_SetHeadTurnTarget(
        Char character,
        Transform headTurnTarget,
        Vector3 targetOffset,
        bool isInstant
    );
    public delegate void Delegate_ClearHeadTurnTarget(Char character, bool isInstant);
    public delegate void Delegate_OnCharacterSetExpression(Char character, Expression? expression);
    public delegate void Delegate_OnCharacterHoldObject(Char character, GameObject heldObject, Hand hand);
    public delegate void Delegate_OnCharacterTimeline(Char character, Director director, int trackIndex);
    public delegate void Delegate_PlayFootstepSound(
        Char? character,
        FootstepSounds? footstepSounds,
        bool isWalkingSound,
        AudioSource audioSource,
        AudioClip audioClip
    );

    public static Delegate_OnCharacterSetPath? OnCharacterSetPath;
    public static Delegate_OnCharacterEndPath? OnCharacterEndPath;
    public static Delegate_OnCharacterReachNode? OnCharacterReachNode;
    public static Delegate_OnCharacterRecalculatePathfind? OnCharacterRecalculatePathfind;
    public static Delegate_OnCharacterTeleport? OnCharacterTeleport;
    public static Delegate_OnSetLookDirection? OnSetLookDirection;
    public static Delegate_SetHeadTurnTarget? OnSetHeadTurnTarget;
    public static Delegate_ClearHeadTurnTarget? OnClearHeadTurnTarget;
    public static Delegate_OnCharacterSetExpression? OnCharacterSetExpression;
    public static Delegate_OnCharacterHoldObject? OnCharacterHoldObject;
    public static Delegate_OnCharacterHoldObject? OnCharacterDropObject;
    public static Delegate_OnCharacterTimeline? OnCharacterEnterTimeline;
    public static Delegate_OnCharacterTimeline? OnCharacterExitTimeline;
    public static Delegate_PlayFootstepSound? OnPlayFootstepSound;

    public static void Call_OnCharacterSetPath(Char character, Paths path) => OnCharacterSetPath?.Invoke(character, path);

    public static void Call_OnCharacterEndPath(Char character, Paths path) => OnCharacterEndPath?.Invoke(character, path);

    public static void Call_OnCharacterReachNode(Char character, Paths path, int node) =>
        OnCharacterReachNode?.Invoke(character, path, node);

    public static void Call_OnCharacterRecalculatePathfind(Char character, ref Vector3 targetPosition) =>
        OnCharacterRecalculatePathfind?.Invoke(character, ref targetPosition);

    public static void Call_OnCharacterTeleport(Char character, Vector3 position, Quaternion rotation) =>
        OnCharacterTeleport?.Invoke(character, position, rotation);

    public static void Call_OnSetLookDirection(Char character, Vector3 direction, bool isInstant) =>
        OnSetLookDirection?.Invoke(character, direction, isInstant);

    public static void Call_OnSetHeadTurnTarget(Char character, Transform headTurnTarget, Vector3 targetOffset, bool isInstant) =>
        OnSetHeadTurnTarget?.Invoke(character, headTurnTarget, targetOffset, isInstant);

    public static void Call_OnClearHeadTurnTarget(Char character, bool isInstant) =>
        OnClearHeadTurnTarget?.Invoke(character, isInstant);

    public static void Call_OnCharacterSetExpression(Char character, Expression? expression) =>
        OnCharacterSetExpression?.Invoke(character, expression);

    public static void Call_OnCharacterHoldObject(Char character, GameObject heldObject, Hand hand) =>
        OnCharacterHoldObject?.Invoke(character, heldObject, hand);

    public static void Call_OnCharacterDropObject(Char character, GameObject heldObject, Hand hand) =>
        OnCharacterDropObject?.Invoke(character, heldObject, hand);

    public static void Call_OnCharacterTimeline(Char? character, Director director, int trackIndex, bool isEntering)
    {
        if (character.Alive())
            (isEntering ? OnCharacterEnterTimeline : OnCharacterExitTimeline)?.Invoke(character, director, trackIndex);
    }

    public static void Call_OnPlayFootstepSound(
        Char? character,
        FootstepSounds? footstepSounds,
        bool isWalkingSound,
        AudioSource audioSource,
        AudioClip audioClip
    ) => OnPlayFootstepSound?.Invoke(character, footstepSounds, isWalkingSound, audioSource, audioClip);
}
