namespace Corvel;

/// <summary><c>$hotspotInteraction(hotspot, icon, on|off)</c> switches one of a hotspot's use interactions.</summary>
public sealed class HotspotInteractionCommand : InkCommand
{
    private Hotspot _hotspot = null!;
    private int _interactionIndex = -1;
    private bool _isOn;

    protected override void BindInk()
    {
        _hotspot = NextRequiredHotspot();
        CursorIcon icon = NextCursorIcon();
        // The interactions are made from the story's sections when the scene is played, so a design-time check finds none.
        if (App.IsPlaying)
            _interactionIndex = HotspotUtils.GetUseButtonIndex(_hotspot, icon);
        _isOn = NextOnOff();
        _hotspot?.EnsureComponent<RememberHotspot>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (!_hotspot.IsOn())
            throw new InkObjectReferenceException($"Hotspot {_hotspot.Name} is inactive");

        ChangeType change = _isOn ? ChangeType.Enable : ChangeType.Disable;
        float wait = Queue(inkAction, ActionInteraction.CreateNew(_hotspot, change, InteractionType.Use, _interactionIndex));
        RuntimeSceneLogic.UpdateHotspotCursorBasedOnInteractions(shouldCheckForEmpty: false);
        return wait;
    }
}
