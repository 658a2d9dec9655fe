/*
 * Binding reduces the requested state to show or hide, and running queues the matching hotspot
 * action, followed by a visibility action if a renderer was named.
 */
namespace Corvel;

/// <summary><c>$hotspot(hotspot, On|Off|Toggle, [renderer])</c> switches a hotspot, and optionally shows or hides a renderer with it.</summary>
public sealed class HotspotCommand : InkCommand
{
    private Hotspot _hotspot = null!;
    private bool _isShow;
    private Renderer? _renderer;

    protected override void BindInk()
    {
        _hotspot = NextRequiredHotspot();
        SetHotspotState state = NextEnum<SetHotspotState>();
        // Toggle is decided at binding, not when the action runs: a hotspot that is on gives false
        // and will be disabled. Outside play the result is false without asking the hotspot.
        _isShow = state == SetHotspotState.Toggle ? App.IsPlaying && !_hotspot.IsOn() : state == SetHotspotState.On;
        if (HasMoreParams)
            _renderer = NextComponent<Renderer>();
        _hotspot?.EnsureComponent<RememberHotspot>();
        _renderer?.EnsureComponent<RememberVisibility>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        List<Action> actions = [ActionHotspotEnable.CreateNew(_hotspot, _isShow ? ChangeType.Enable : ChangeType.Disable)];
        if (_renderer is not null)
            actions.Add(ActionVisible.CreateNew(_renderer.GameObject, _isShow ? VisState.Visible : VisState.Invisible));
        return Queue(inkAction, actions);
    }
}
