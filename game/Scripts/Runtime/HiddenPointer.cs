namespace Veskar;

/// <summary>While the player steers, the pointer is out of sight: then it must not touch anything either.</summary>
public class HiddenPointer : UiPointer
{
    public override bool Read(Span<PointerEvent> buttons) => KickStarter.settingsManager.movementMethod != MovementMethod.Direct;
}
