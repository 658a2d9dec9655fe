/*
 * Plays sprite animations by joining a base name and a direction suffix into a state name and
 * asking the character's animator for it. Idle, walk and run go through PlayBodyAndHead, which
 * plays the body on layer 0 and then, if the character has a separate head, the head on its own
 * layer. TurnHead stores the head's direction, and the head's playback reads it later. A state
 * that the animator lacks is logged and skipped.
 */
namespace TLW;

/// <summary>
/// Animates 2D characters by animator state name: "walk" for a character facing down and left is "walk_DL". The head may be on
/// its own layer, so that it can turn and talk while the body walks.
/// </summary>
public partial class AnimEngine_SpritesFerrow : SpriteAnimEngine
{
    /// <summary>
    /// While this is empty, HeadDirection uses the body's direction, so the head can be drawn
    /// before TurnHead has run.
    /// </summary>
    private string _headDirection = "";

    public override void Declare(Char newCharacter)
    {
        base.Declare(newCharacter);
        updateHeadAlways = true;
    }

    public override void PlayIdle() => PlayBodyAndHead(character?.idleAnimSprite);

    public override void PlayWalk() => PlayBodyAndHead(character?.walkAnimSprite);

    /// <summary>
    /// An empty run name falls back on the walk name. Without a character the result is null, which
    /// PlayBodyAndHead ignores.
    /// </summary>
    public override void PlayRun() =>
        PlayBodyAndHead(character is { runAnimSprite.Length: 0 } ? character.walkAnimSprite : character?.runAnimSprite);

    public override void PlayTalk()
    {
        if (character is null)
            return;
        // With a separate head the body only idles here: PlayIdle goes on to PlaySeparateHead,
        // which puts the talking state on the head's layer.
        if (character.talkAnimSprite.Length == 0 || HasSeparateHead)
            PlayIdle();
        else if (character.LipSyncGameObject())
            PlayLipSync(character.spriteDirection, 0);
        else
            PlayState(character.talkAnimSprite, character.spriteDirection, 0);
    }

    public override void TurnHead(Vector2 angles)
    {
        if (character is null)
            return;
        // A locked character's head copies the body's direction, whatever angle was asked for.
        if (character.lockDirection)
            _headDirection = character.spriteDirection;
        else if (HasSeparateHead)
        {
            // The head's angle is relative to the body: with the body at 90 degrees and a turn of
            // about 0.785 radians (45 degrees), the suffix is looked up for 135.
            float angle = float.RadiansToDegrees(angles.X) + character.GetSpriteAngle();
            _headDirection = character.SpriteFacing.GetDrawnSuffix(character.spriteDirectionData.GetDirectionalSuffix(angle));
        }
    }

    private bool HasSeparateHead => character is { talkingAnimation: TalkingAnimation.Standard, separateTalkingLayer: true };
    private string HeadDirection => _headDirection.Length > 0 ? _headDirection : character!.spriteDirection;

    private void PlayBodyAndHead(string? clip)
    {
        if (character is null || clip is null)
            return;
        PlayState(clip, character.spriteDirection, 0);
        PlaySeparateHead();
    }

    private void PlaySeparateHead()
    {
        if (character is null || !HasSeparateHead)
            return;
        // A silent head gets the idle name and not the body's clip, so it idles while the body
        // walks.
        if (!character.isTalking)
            PlayState(character.idleAnimSprite, HeadDirection, character.headLayer);
        else if (character.LipSyncGameObject())
            PlayLipSync(HeadDirection, character.headLayer);
        else
            PlayState(character.talkAnimSprite, HeadDirection, character.headLayer);
    }

    private void PlayState(string clip, string direction, int layer)
    {
        // Checked before the suffix is added, which would turn an empty name into "_DL".
        if (clip.Length > 0)
            PlayCharAnim(NameOf(clip, direction), layer);
    }

    /// <summary>Plays a state, without restarting it if it is already playing.</summary>
    private void PlayCharAnim(string name, int layer)
    {
        if (character?.GetAnimator() is not { } animator)
            return;
        if (!animator.Has(name, layer))
        {
            TLWDebug.LogWarning(
                $"Cannot play animation {name} (layer {layer}) on character {character.Name}'s Animator, {animator.Name}",
                animator
            );
        }
        else if (!character.crossfadeAnims)
            animator.Play(name, layer);
        else if (animator.Next(layer)?.Name != name && animator.Current(layer).Name != name)
        {
            // Both checks are needed: in a blend from idle_D to walk_D the current state is still
            // idle_D, and only the next state shows that walk_D is on its way.
            animator.Blend(name, character.animCrossfadeSpeed, layer);
        }
    }

    /// <summary>Holds the talking animation at the current mouth shape by re-entering it every frame.</summary>
    private void PlayLipSync(string direction, int layer)
    {
        if (character?.GetAnimator() is not { } animator)
            return;
        string name = NameOf(character.talkAnimSprite, direction);
        if (animator.Has(name, layer))
            animator.Play(name, layer, character.GetLipSyncNormalised());
        else
            TLWDebug.LogWarning($"Cannot play clip {name} (layer {layer}) on {character.Name}", animator);
    }

    /// <summary>
    /// Callers must have checked that there is a character. One without directions uses the bare
    /// name, so "walk" stays "walk".
    /// </summary>
    private string NameOf(string clip, string direction) =>
        character!.spriteDirectionData.HasDirections() ? WithDirection(clip, direction) : clip;
}
