/*
 * Implements the animation operations for characters and objects whose clips are played by a
 * ClipPlayer. The per-frame methods choose a clip from the character and pass it to
 * PlayStandardAnim, which leaves a clip alone while it plays. Head turning goes past that path and
 * poses clips on two layers of its own. Character actions are delegated to LegacyCharacterAction,
 * while object actions are run here: the first call starts the clip, and further calls poll it for
 * as long as the action's isRunning is set. Saving stores the four standard clips as identifiers,
 * and loading assigns them back through routines, so the fields may change after the load call has
 * returned.
 */
namespace TLW;

/// <summary>
/// Animates with a <see cref="ClipPlayer"/>. The standard clips cross-fade on the base layer, custom clips play on the layer of
/// a body part, and the head turns by four additive clips that are held at their last frame and scaled by their weight.
/// </summary>
public class AnimEngine_Legacy : AnimEngine
{
    private static int YawLayer => TaleGame.GetAnimLayerInt(AnimLayer.Neck);
    /// <summary>
    /// Pitch takes the layer number above the neck's: with a neck layer of 4, yaw is held on 4 and
    /// pitch on 5.
    /// </summary>
    private static int PitchLayer => YawLayer + 1;

    public override void PlayIdle() => PlayStandardAnim(character?.idleAnim, WrapMode.Loop);

    /// <summary>
    /// Comparing with true turns a missing character into false, so the clip is not reversed.
    /// </summary>
    public override void PlayWalk() => PlayStandardAnim(character?.walkAnim, WrapMode.Loop, character?.IsReversing() == true);

    public override void PlayRun() => PlayStandardAnim(character?.runAnim, WrapMode.Loop, character?.IsReversing() == true);

    public override void PlayTalk() => PlayStandardAnim(character?.talkAnim, WrapMode.Loop);

    /// <summary>
    /// The jump clip is a Player field, so the cast gives null for other characters and they idle
    /// instead.
    /// </summary>
    public override void PlayJump() => PlayOnceOrIdle((character as Player)?.jumpAnim);

    public override void PlayTurnLeft() => PlayOnceOrIdle(character?.turnLeftAnim);

    public override void PlayTurnRight() => PlayOnceOrIdle(character?.turnRightAnim);

    public override void TurnHead(Vector2 angles)
    {
        if (character is null)
            return;
        // Negative X selects the left clip and negative Y the down clip. The two axes are posed
        // independently, so a diagonal look mixes one clip from each pair.
        HoldHeadPose(character, character.headLookLeftAnim, character.headLookRightAnim, angles.X, YawLayer);
        HoldHeadPose(character, character.headLookDownAnim, character.headLookUpAnim, angles.Y, PitchLayer);
    }

    public override void OnSetExpression() => ShowExpressionAsShape();

    public override void ActionCharAnimAssignValues(ActionCharAnim action, List<ActionParameter>? parameters)
    {
        // A reset plays no clip of the action, so there is none to assign.
        if (action.method != AnimMethodChar.ResetToIdle)
            action.AssignClip(parameters);
    }

    /// <summary>
    /// Without a character the wait time is 0, so the action does not hold up its list.
    /// </summary>
    public override float ActionCharAnimRun(ActionCharAnim action) =>
        character is null ? 0 : LegacyCharacterAction.Run(character, action);

    public override void ActionCharAnimSkip(ActionCharAnim action)
    {
        if (character is not null)
            LegacyCharacterAction.Skip(character, action);
    }

    /// <summary>
    /// Running and skipping a line differ only in the frame: 0 starts the face clips at their
    /// beginning, 1 puts them at their end.
    /// </summary>
    public override void ActionSpeechRun(ActionSpeech action) => PlayFaceClips(action, normalisedFrame: 0);

    public override void ActionSpeechSkip(ActionSpeech action) => PlayFaceClips(action, normalisedFrame: 1);

    public override void ActionAnimAssignValues(ActionAnim action, List<ActionParameter>? parameters)
    {
        if (action.method == AnimMethod.BlendShape)
            action.AssignShapeable(parameters);
        else
            action.AssignClipPlayerAndClip(parameters);
    }

    public override float ActionAnimRun(ActionAnim action)
    {
        if (action.method == AnimMethod.BlendShape)
            return RunBlendShape(action);

        // A call with isRunning set is a poll: it must not start the clip again, only find out
        // whether it has reached its end.
        if (action.isRunning)
            action.isRunning = LegacyClips.IsBeforeEnd(action.runtimeAnim, action.clip);
        else
        {
            PlayOrStop(action, isSkipping: false);
            // Only a custom clip that can end is waited for. A looping clip has no end to poll
            // for, and a stop returns at once even if it still fades.
            action.isRunning = action is { willWait: true, method: AnimMethod.PlayCustom, playMode: not AnimPlayMode.Loop };
        }
        return action.isRunning ? action.defaultPauseTime : 0;
    }

    public override void ActionAnimSkip(ActionAnim action)
    {
        // Zero seconds replaces the action's fade time, so the shape is not left fading after the
        // skip.
        if (action.method == AnimMethod.BlendShape)
            ChangeShape(action, seconds: 0);
        else
            PlayOrStop(action, isSkipping: true);
    }

    public override float ActionCharRenderRun(ActionCharRender action)
    {
        ApplyScaleLock(action);
        return 0;
    }

    public override PlayerData SavePlayerData(PlayerData playerData, Player player)
    {
        // The clips are read from the player passed in, not from the bound character, and the same
        // record is filled and returned.
        playerData.playerIdleAnim = AssetLoader.GetAssetInstanceID(player.idleAnim);
        playerData.playerWalkAnim = AssetLoader.GetAssetInstanceID(player.walkAnim);
        playerData.playerRunAnim = AssetLoader.GetAssetInstanceID(player.runAnim);
        playerData.playerTalkAnim = AssetLoader.GetAssetInstanceID(player.talkAnim);
        return playerData;
    }

    public override void LoadPlayerData(PlayerData playerData, Player player) =>
        LoadClips(
            player,
            playerData.playerIdleAnim,
            playerData.playerWalkAnim,
            playerData.playerRunAnim,
            playerData.playerTalkAnim
        );

    public override NPCData SaveNPCData(NPCData npcData, NPC npc)
    {
        npcData.idleAnim = AssetLoader.GetAssetInstanceID(npc.idleAnim);
        npcData.walkAnim = AssetLoader.GetAssetInstanceID(npc.walkAnim);
        npcData.runAnim = AssetLoader.GetAssetInstanceID(npc.runAnim);
        npcData.talkAnim = AssetLoader.GetAssetInstanceID(npc.talkAnim);
        return npcData;
    }

    /// <summary>
    /// The four identifiers are plain strings, so the compiler cannot notice a wrong order: it has
    /// to be idle, walk, run, talk, as in LoadClips.
    /// </summary>
    public override void LoadNPCData(NPCData npcData, NPC npc) =>
        LoadClips(npc, npcData.idleAnim, npcData.walkAnim, npcData.runAnim, npcData.talkAnim);

    private void PlayOnceOrIdle(Clip? clip)
    {
        if (clip.Alive())
            PlayStandardAnim(clip, WrapMode.Once);
        else
            PlayIdle();
    }

    private void PlayStandardAnim(Clip? clip, WrapMode wrap, bool reverse = false)
    {
        // This is reached every frame, so a clip that is found playing is left alone. Otherwise
        // its cross-fade would be started again each time.
        if (character?.GetAnimation() is not { } player || LegacyClips.FindPlaying(player, clip) is not null)
            return;
        int layer = TaleGame.GetAnimLayerInt(AnimLayer.Base);
        TaleGame.PlayAnimClip(player, layer, clip, AnimationBlendMode.Blend, wrap, character.animCrossfadeSpeed, null, reverse);
    }

    private static void HoldHeadPose(Char character, Clip? negative, Clip? positive, float amount, int layer)
    {
        // Both clips of a pair are required, since either may have to be stopped when the head
        // swings to the other side.
        if (character.GetAnimation() is not { } player || !negative.Alive() || !positive.Alive())
            return;
        // The clip of the opposite side is stopped first, so that the two do not add up. At
        // exactly 0 both conditions hold: both clips stop and the head returns to the pose of the
        // other layers.
        if (amount >= 0)
            player.Stop(negative.Name);
        if (amount <= 0)
            player.Stop(positive.Name);
        if (amount == 0)
            return;

        // An amount of -0.4 selects the negative clip and gives it a weight of 0.4; the sign picks
        // the clip and the size sets the strength.
        Clip clip = amount > 0 ? positive : negative;
        TaleGame.PlayAnimClipFrame(player, layer, clip, AnimationBlendMode.Additive, WrapMode.Hold, 0, character.neckBone, 1);
        // The state is looked up only after the call above, which has to have put the clip into
        // the player; the null-forgiving operator relies on that.
        ClipState state = player.Find(clip.Name)!;
        state.Weight = MathF.Abs(amount);
        // With no speed the clip stays on the frame it was placed at, and only its weight changes
        // as the head moves.
        state.Speed = 0;
    }

    private static void PlayFaceClips(ActionSpeech action, float normalisedFrame)
    {
        // The speaker comes from the action, not from this engine's character, and other talking
        // styles have no face clips to play.
        if (action.Speaker is not { talkingAnimation: TalkingAnimation.CustomFace } speaker)
            return;
        Play(action.headClip, AnimLayer.Head);
        Play(action.mouthClip, AnimLayer.Mouth);

        void Play(Clip? clip, AnimLayer layer) =>
            TaleGame.PlayAnimClipFrame(
                speaker.GetAnimation(),
                TaleGame.GetAnimLayerInt(layer),
                clip,
                AnimationBlendMode.Additive,
                WrapMode.Once,
                0,
                speaker.neckBone,
                normalisedFrame
            );
    }

    private static void PlayOrStop(ActionAnim action, bool isSkipping)
    {
        ClipPlayer? player = action.runtimeAnim;
        WrapMode wrap = LegacyClips.WrapOf(action.playMode);
        TaleGame.CleanUnusedClips(player);
        // A skipped stop ignores the fade time. A skipped play goes directly to the clip's last
        // frame, and its wrap mode decides what follows from there.
        if (action.method == AnimMethod.StopCustom)
            LegacyClips.FadeOut(player, action.clip, isSkipping ? 0 : action.fadeTime);
        else if (isSkipping)
            TaleGame.PlayAnimClipFrame(player, 0, action.clip, action.blendMode, wrap, 0, null, 1);
        else
            TaleGame.PlayAnimClip(player, 0, action.clip, action.blendMode, wrap, action.fadeTime);
    }

    private static void LoadClips(Char character, string idle, string walk, string run, string talk)
    {
        // Each clip gets its own routine and its own setter, so code that runs directly after a
        // load may still see the previous clips.
        LoadClip(character.idleAnim, idle, clip => character.idleAnim = clip);
        LoadClip(character.walkAnim, walk, clip => character.walkAnim = clip);
        LoadClip(character.runAnim, run, clip => character.runAnim = clip);
        LoadClip(character.talkAnim, talk, clip => character.talkAnim = clip);
    }

    /// <summary>A load by address ends in a later frame. It runs on a persistent object, since the character may be inactive.</summary>
    private static void LoadClip(Clip? current, string identifier, Action<Clip> use) =>
        KickStarter.saveSystem.StartRoutine(AssetLoader.Restore(current, identifier, use));
}
