/*
 * Builds the character actions that the staging commands queue: render locks for scale, direction
 * and sorting, and changes to standard animations. A derived command calls BindCharacter while
 * binding, before either builder runs.
 */
namespace Corvel;

/// <summary>A command that changes how a character is drawn or animated.</summary>
public abstract class CharacterStagingCommand : CharacterCommand
{
    protected static RenderLock SetOrRelease(bool isRelease) => isRelease ? RenderLock.Release : RenderLock.Set;

    /// <summary>An action that changes the given render locks and leaves the others alone.</summary>
    protected ActionCharRender ChangeRenderLock(
        RenderLock sortingLock = RenderLock.NoChange,
        int order = -1,
        RenderLock scaleLock = RenderLock.NoChange,
        int scale = -1,
        RenderLock directionLock = RenderLock.NoChange,
        CharDirection direction = CharDirection.Down,
        RenderLock sortingMapLock = RenderLock.NoChange,
        SortingMap? sortingMap = null
    ) =>
        ActionCharRender.CreateNew_Sprites(
            Character,
            sortingLock,
            order,
            scaleLock,
            scale,
            directionLock,
            direction,
            sortingMapLock,
            sortingMap
        );

    /// <summary>
    /// The factory is given no player data, so the flag and the id are copied from charInfo
    /// afterwards. The action is returned without being queued, which lets WalkSpeedCommand add a
    /// new speed to it first.
    /// </summary>
    protected ActionCharAnim ChangeStandard(AnimStandard standard, string animationName)
    {
        ActionCharAnim action = ActionCharAnim.CreateNew_SpritesFerrow_SetStandard(Character, standard, animationName);
        action.isPlayer = charInfo.IsPlayer;
        action.playerID = charInfo.PlayerId;
        return action;
    }
}
