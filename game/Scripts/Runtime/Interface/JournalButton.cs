using Corvel;

namespace Veskar;

/// <summary>
/// Opens the journal from the in-game bar. It is not a menu element, because the bar takes every element it does not know for a
/// portrait. So it gets no hotspot label and shows a caption of its own.
/// </summary>
public sealed class JournalButton : Component
{
    public FlexButton button = null!;
    public GameObject caption = null!;
    public AudioClip? clickSound;

    public override void OnWake()
    {
        button.Clicked += Open;
        button.OnPointerEnterEvent += _ => caption.IsActive = KickStarter.stateHandler.IsInGameplay();
        button.OnPointerExitEvent += _ => caption.IsActive = false;
    }

    public override void OnEnable() => caption.IsActive = false;

    private void Open()
    {
        if (!KickStarter.stateHandler.IsInGameplay())
            return;
        KickStarter.runtimeInventory.SetNull();
        KickStarter.sceneSettings.PlayDefaultSound(clickSound, false);
        RuntimeMenu.ToggleDocument("Journal");
    }
}
