/*
 * Holds what engines that play sprite states by name have in common: their setup, the saving and
 * loading of a character's four base names, and the making of state names. WithDirection builds
 * the name to play, while SetStandard replaces a base name on the character. The save methods read
 * those same fields, so a replaced animation is saved and restored with the rest.
 */
namespace TLW;

/// <summary>The base of the sprite engines that play animations by name: a base name and a direction suffix.</summary>
public abstract class SpriteAnimEngine : AnimEngine
{
    /// <summary>
    /// Static, so characters with the same clip and direction share one string. It gains an entry
    /// for each new pair and is never emptied.
    /// </summary>
    private static readonly Dictionary<(string Clip, string Direction), string> _names = [];

    public override void Declare(Char newCharacter)
    {
        base.Declare(newCharacter);
        turningStyle = TurningStyle.Linear;
        isSpriteBased = true;
    }

    /// <summary>
    /// The changes are complete after one call, so the result is 0 and there is nothing to wait
    /// for.
    /// </summary>
    public override float ActionCharRenderRun(ActionCharRender action)
    {
        ApplyScaleLock(action);
        ApplyDirections(action);
        return 0;
    }

    public override PlayerData SavePlayerData(PlayerData playerData, Player player)
    {
        // Base names are saved without a direction, because the suffix is added only when a state
        // is played.
        playerData.playerIdleAnim = player.idleAnimSprite;
        playerData.playerWalkAnim = player.walkAnimSprite;
        playerData.playerTalkAnim = player.talkAnimSprite;
        playerData.playerRunAnim = player.runAnimSprite;
        return playerData;
    }

    public override void LoadPlayerData(PlayerData playerData, Player player)
    {
        player.idleAnimSprite = playerData.playerIdleAnim;
        player.walkAnimSprite = playerData.playerWalkAnim;
        player.talkAnimSprite = playerData.playerTalkAnim;
        player.runAnimSprite = playerData.playerRunAnim;
    }

    public override NPCData SaveNPCData(NPCData npcData, NPC npc)
    {
        npcData.idleAnim = npc.idleAnimSprite;
        npcData.walkAnim = npc.walkAnimSprite;
        npcData.talkAnim = npc.talkAnimSprite;
        npcData.runAnim = npc.runAnimSprite;
        return npcData;
    }

    public override void LoadNPCData(NPCData npcData, NPC npc)
    {
        // Must mirror SaveNPCData field by field, or an NPC would come back with its animations
        // exchanged.
        npc.idleAnimSprite = npcData.idleAnim;
        npc.walkAnimSprite = npcData.walkAnim;
        npc.talkAnimSprite = npcData.talkAnim;
        npc.runAnimSprite = npcData.runAnim;
    }

    /// <summary>"walk" and "DL" make "walk_DL". Cached, because characters ask every frame.</summary>
    protected static string WithDirection(string clip, string direction)
    {
        // On a miss the chained assignment fills both the cache and the local variable, so the
        // name is set on either path.
        if (!_names.TryGetValue((clip, direction), out string? name))
            _names[(clip, direction)] = name = $"{clip}_{direction}";
        return name;
    }

    /// <summary>Replaces one of a character's standard animations, with its speed and sound.</summary>
    protected static void SetStandard(Char character, ActionCharAnim action)
    {
        // A null or empty name keeps the present animation. The speed and sound below are applied
        // regardless, so an action can change those alone.
        if (action.runtimeClip2D is { Length: > 0 } clip)
        {
            switch (action.standard)
            {
                case AnimStandard.Idle:
                    character.idleAnimSprite = clip;
                    break;
                case AnimStandard.Walk:
                    character.walkAnimSprite = clip;
                    break;
                case AnimStandard.Run:
                    character.runAnimSprite = clip;
                    break;
                case AnimStandard.Talk:
                    character.talkAnimSprite = clip;
                    break;
            }
        }

        action.ApplySpeedAndSound(character);
    }
}
