/*
 * Translates between the framework's direction numbers, vectors and sprite suffixes and the
 * story's CharDirection, turns characters, and checks that their standard animations exist. Most
 * turning passes through UpdateLookDirection, which leaves a player with locked animations alone.
 * The animation check takes a character and its SpineReAnimator, gathers the name substitutions
 * once and tests each standard name against them and the animator. Required guards object
 * arguments with an ArgumentException.
 */
namespace Corvel;

/// <summary>Facing directions and animation names of the framework's characters.</summary>
public static class CharacterUtils
{
    // Indexed by the framework's sprite direction number.
    private static readonly CharDirection[] _spriteDirections =
    [
        CharDirection.Down,
        CharDirection.Left,
        CharDirection.Right,
        CharDirection.Up,
        CharDirection.DownLeft,
        CharDirection.DownRight,
        CharDirection.UpLeft,
        CharDirection.UpRight,
    ];

    /// <summary>
    /// The array position is the framework's number: 4 gives DownLeft, while -1 or 8 throws.
    /// Reordering the array would turn characters the wrong way.
    /// </summary>
    public static CharDirection GetFacingDirection(Char? character)
    {
        int index = Required(character, "Character is null").GetSpriteDirectionInt(ignoreFrameFlipping: true);
        return index >= 0 && index < _spriteDirections.Length
            ? _spriteDirections[index]
            : throw new NotImplementedException($"Sprite direction int {index} not recognized");
    }

    /// <summary>
    /// Subject to the animation lock, as it goes through UpdateLookDirection.
    /// </summary>
    public static void SetFacingDirection(Char character, CharDirection direction) =>
        UpdateLookDirection(character, TaleGame.GetCharLookVector(direction));

    /// <summary>Unlike the other forms, this also turns a player whose animations are locked.</summary>
    public static void SetFacingDirection(Char character, Marker? markerToCopy)
    {
        Vector3 direction = Required(markerToCopy, "Marker was null").ForwardDirection;
        character.SetLookDirection(direction, true);
        UpdateLookDirection(character, direction);
        character.Halt(haltTurning: true);
    }

    public static void SetFacingDirection(Char character, GameObject? gameObjectToFace)
    {
        Vector3 target = Required(gameObjectToFace, "Game object was null").Transform.Position;
        // The direction is worked out once from the present positions; the character does not
        // follow the target if it moves later.
        UpdateLookDirection(character, TaleGame.GetScreenDirection(character.Transform.Position, target));
    }

    public static void SetFacingDirection(Char character, Component? componentToFace) =>
        SetFacingDirection(character, Required(componentToFace, "Component was null").GameObject);

    /// <summary>Turns a character at once, unless it is a player whose animations the story has locked.</summary>
    public static void UpdateLookDirection(Char? character, Vector3 direction)
    {
        character = Required(character, "Character was null");
        // The lock is looked up by player ID, so characters that are not a Player are always
        // turned.
        if (character is Player player && RuntimeInk.CheckPlayerAnimsLocked(player.ID))
            return;
        character.SetLookDirection(direction, true);
    }

    public static void EnsureFacingCamera(Char? character)
    {
        character = Required(character, "Character was null");
        // The three upward directions are replaced and a diagonal keeps its side: UpLeft becomes
        // Left. The other directions give null and leave the character as it is. A locked player
        // is not turned, since the change goes through UpdateLookDirection.
        CharDirection? turned = GetFacingDirection(character) switch
        {
            CharDirection.Up => CharDirection.Down,
            CharDirection.UpLeft => CharDirection.Left,
            CharDirection.UpRight => CharDirection.Right,
            _ => null,
        };
        if (turned is { } direction)
            SetFacingDirection(character, direction);
    }

    /// <summary>The clip's name for the direction faced. The lower diagonals share the side views.</summary>
    public static string GetAnimationClipName(Char character, string clipName)
    {
        // A character without directions has a single clip, so the name gets no suffix.
        if (!character.spriteDirectionData.HasDirections())
            return clipName;
        // For the clip "Idle", the suffix "_DL" gives "Idle_L"; a suffix other than the two lower
        // diagonals is appended unchanged.
        return clipName
            + character.GetSpriteDirection() switch
            {
                "_DL" => "_L",
                "_DR" => "_R",
                string suffix => suffix,
            };
    }

    /// <summary>
    /// Both the class and the name must match, so a non-player with the dummy's name gives false.
    /// </summary>
    public static bool IsDummyPlayer(Char? character) =>
        character is Player && character.Name == SettingsResolver.DummyPlayer.Name;

    /// <summary>
    /// Having a walk animation name is the whole test; whether that animation exists is checked by
    /// ValidateStandardAnimNames.
    /// </summary>
    public static bool CanWalk(Char character) => !string.IsNullOrEmpty(character.walkAnimSprite);

    /// <summary>True in fast automated play.</summary>
    public static bool ShouldTeleportInsteadOfMove() => Time.Scale > LibraryConstants.TeleportInsteadOfWalkTime;

    public static SpineReAnimator GetSpineReAnimator(Char character, bool shouldInitialize)
    {
        SpineReAnimator? reAnimator = Find.ComponentInChildren<SpineReAnimator>(character.GameObject, throwOnFail: false);
        // The search itself is told not to throw, so that the error can name the character. The
        // null-forgiving marks below rely on isThrowing ending the method here.
        if (reAnimator is null)
            Log.Error(
                $"Character \"{character.Name}\" does not have a \"{nameof(SpineReAnimator)}\" component",
                isThrowing: true
            );
        if (shouldInitialize)
            reAnimator!.Initialize();
        return reAnimator!;
    }

    public static void ValidateStandardAnimNames(Char character, SpineReAnimator spineReAnimator)
    {
        List<AnimationNameSubstitution> substitutions = [];
        // Without a sprite child the list stays empty and the names are checked against the
        // animator alone.
        character.spriteChild?.GameObject.GetAll(substitutions);
        // The idle animation is checked even when its name is blank, as each character needs one.
        // Talk and walk are optional and checked only when named. Results are not collected here;
        // problems show up in the log.
        ValidateStandardAnimName(character, character.idleAnimSprite, spineReAnimator, substitutions);
        foreach (string optional in (string[])[character.talkAnimSprite, character.walkAnimSprite])
        {
            if (!string.IsNullOrWhiteSpace(optional))
                ValidateStandardAnimName(character, optional, spineReAnimator, substitutions);
        }
    }

    /// <summary>Null when the character has the animation, else what is wrong.</summary>
    public static string? ValidateStandardAnimName(
        Char character,
        string animName,
        SpineReAnimator spineReAnimator,
        List<AnimationNameSubstitution> spineSubstitutions,
        bool logError = true
    )
    {
        // A substitution for the name is accepted without checking that its replacement exists.
        // Two substitutions for the same name throw.
        if (spineSubstitutions.AtMostOne(it => it.OriginalName == animName, $"substitution for \"{animName}\"") is not null)
            return null;

        SpriteDirectionData directions = character.spriteDirectionData;
        // One direction is enough: "Idle" passes if "Idle_L" exists, even when the other
        // directions lack a clip.
        bool exists = directions.HasDirections()
            ? directions.SpriteDirections.Any(direction => spineReAnimator.HasAnimation($"{animName}_{direction.suffix}"))
            : spineReAnimator.HasAnimation(animName);
        if (exists)
            return null;

        string lack = directions.HasDirections() ? "any matching directional Spine animations" : "a matching animation";
        string message = $"Standard anim name \"{animName}\" for \"{character.Name}\" does not have {lack}";
        // Pass logError as false to get the message back without logging it.
        if (logError)
            Log.Error(message, character);
        return message;
    }

    /// <summary>
    /// Returns the argument as non-null, so callers can use it directly afterwards.
    /// </summary>
    private static T Required<T>(T? argument, string message)
        where T : FerrowObject => argument.OrNull() ?? throw new ArgumentException(message);
}
