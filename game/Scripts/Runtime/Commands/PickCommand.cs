/*
 * Binds the reach, the item and the optional hotspot and renderer in line order, then queues the
 * disabling of the hotspot, the hiding of the renderer and the handing over of the item to the
 * animated player.
 */
using Corvel;

namespace Veskar;

/// <summary><c>$pick([async], item, [hotspot, [renderer]])</c>: the current player reaches for an object and takes its item.</summary>
public sealed class PickCommand : InteractBaseCommand
{
    private InvItem _item = null!;
    private Hotspot? _hotspot;
    private Renderer? _renderer;

    protected override void BindInk()
    {
        // Comes first because it also reads the optional word "async", which stands before the
        // item.
        BindInteraction();
        _item = NextListedItem();
        _hotspot = HasMoreParams ? NextHotspot() : null;
        _hotspot?.EnsureComponent<RememberHotspot>();
        _renderer = HasMoreParams ? NextComponent<Renderer>() : null;
        _renderer?.EnsureComponent<RememberVisibility>();
    }

    protected override void AfterAnimation(ActionCustomRunInk inkAction)
    {
        List<Action> actions = inkAction.runtimeActions.actions;
        if (_hotspot is not null)
            actions.Add(ActionHotspotEnable.CreateNew(_hotspot, ChangeType.Disable));
        if (_renderer is not null)
            actions.Add(ActionVisible.CreateNew(_renderer.GameObject, VisState.Invisible, affectChildren: false));
        actions.AddRange(ItemCommand.Construct(isAdd: true, _item, AnimatedPlayer.ID));
    }
}
