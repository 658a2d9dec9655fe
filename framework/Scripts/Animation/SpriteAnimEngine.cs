namespace TLW;

/// <summary>What all engines for flat characters have in common: the character keeps the names of his animations, one for each direction.</summary>
public abstract class SpriteAnimEngine : AnimEngine
{
    private static readonly Dictionary<(string Clip, string Direction), string> _names = [];

    public override void Declare(Char newCharacter)
    {
        base.Declare(newCharacter);
        turningStyle = TurningStyle.Linear;
        isSpriteBased = true;
    }

    public override float ActionCharRenderRun(ActionCharRender action)
    {
        if (character is null)
            return 0;

        if (action.renderLock_scale == RenderLock.Set)
            character.spriteScale = action.scale / 100f;
        if (action.renderLock_scale != RenderLock.NoChange)
            character.lockScale = action.renderLock_scale == RenderLock.Set;

        if (action.renderLock_direction == RenderLock.Set)
            character.SetSpriteDirection(action.direction);
        else if (action.renderLock_direction == RenderLock.Release)
            character.lockDirection = false;

        if (action.renderLock_sortingMap == RenderLock.Set)
            character.SetSortingMap(action.runtimeSortingMap);
        else if (action.renderLock_sortingMap == RenderLock.Release)
            character.SetSortingMap(null);

        if (action.setNewDirections)
            character.spriteDirectionData = new SpriteDirectionData(action.spriteDirectionData);
        return 0;
    }

    public override PlayerData SavePlayerData(PlayerData playerData, Player player)
    {
        (playerData.playerIdleAnim, playerData.playerWalkAnim) = (player.idleAnimSprite, player.walkAnimSprite);
        (playerData.playerTalkAnim, playerData.playerRunAnim) = (player.talkAnimSprite, player.runAnimSprite);
        return playerData;
    }

    public override void LoadPlayerData(PlayerData playerData, Player player)
    {
        (player.idleAnimSprite, player.walkAnimSprite) = (playerData.playerIdleAnim, playerData.playerWalkAnim);
        (player.talkAnimSprite, player.runAnimSprite) = (playerData.playerTalkAnim, playerData.playerRunAnim);
    }

    public override NPCData SaveNPCData(NPCData npcData, NPC npc)
    {
        (npcData.idleAnim, npcData.walkAnim, npcData.talkAnim, npcData.runAnim) = (
            npc.idleAnimSprite,
            npc.walkAnimSprite,
            npc.talkAnimSprite,
            npc.runAnimSprite
        );
        return npcData;
    }

    public override void LoadNPCData(NPCData npcData, NPC npc) =>
        (npc.idleAnimSprite, npc.walkAnimSprite, npc.talkAnimSprite, npc.runAnimSprite) = (
            npcData.idleAnim,
            npcData.walkAnim,
            npcData.talkAnim,
            npcData.runAnim
        );

    /// <summary>"walk" and "DL" make "walk_DL". Characters ask in every frame, so each name is put together only once.</summary>
    protected static string WithDirection(string clip, string direction)
    {
        if (!_names.TryGetValue((clip, direction), out string? name))
            _names[(clip, direction)] = name = $"{clip}_{direction}";
        return name;
    }

    /// <summary>Gives a character another of his standard animations, with its speed and sound.</summary>
    protected static void SetStandard(Char character, ActionCharAnim action)
    {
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

        if (action.standard == AnimStandard.Walk)
        {
            if (action.changeSpeed)
                character.walkSpeedScale = action.newSpeed;
            if (action.changeSound)
                character.walkSound = action.newSound;
        }
        else if (action.standard == AnimStandard.Run)
        {
            if (action.changeSpeed)
                character.runSpeedScale = action.newSpeed;
            if (action.changeSound)
                character.runSound = action.newSound;
        }
    }
}
