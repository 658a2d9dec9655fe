/*
 * Binding resolves a scene list or a list asset, and running wraps the bound one in an action.
 * RunInk looks only at the two list fields and isAsync, so a derived command can fill those and
 * inherit the rest.
 */
namespace Corvel;

/// <summary><c>$list(scene|asset, name, [async])</c> runs an action list. Derived commands bind a list of their own.</summary>
public class ListCommand : InkCommand
{
    protected bool isSceneList;
    protected ActionList? sceneList;
    protected ActionListAsset? assetList;

    protected override void BindInk()
    {
        RefuseBlankParam("scene/asset");
        isSceneList = NextBoolString("scene", "asset");
        if (isSceneList)
            sceneList = NextSceneActionList();
        else
            assetList = NextActionListAsset();
        isAsync = NextAsync();

        // Two story actions would both advance the same story.
        if (!isAsync && sceneList is not null && sceneList.actions.Exists(action => action is ActionCustomRunInk))
        {
            throw new InkObjectReferenceException(
                $"The list \"{sceneList.Name}\" is being called by an ink action yet contains ink actions of its own, consider callig it async instead"
            );
        }
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        // With neither list bound there is nothing to queue, and the line only pauses.
        if (sceneList is null && assetList is null)
            return defaultPauseTime;
        // A scene list takes precedence, and the check above ensures that the asset is not null
        // here.
        ActionRunActionList action = sceneList is null
            ? ActionRunActionList.CreateNew(assetList!, 0)
            : ActionRunActionList.CreateNew(sceneList, 0);
        action.willWait = !isAsync;
        return Queue(inkAction, action);
    }
}
