namespace Corvel;

/// <summary>A button as large as a text, which passes its clicks on: makes a caption click the control it describes.</summary>
public sealed class StretchButtonUILogic : Component
{
    public UiText text = null!;
    public UiButton? targetButton;
    public UiToggle? targetToggle;

    public override void OnWake() => Find.Component<UiButton>(GameObject).Clicked += ForwardClick;

    public override void OnUpdate() => ((RectTransform)Transform).Size = text.Rendered;

    private void ForwardClick()
    {
        if (targetButton.Alive())
            EventSystem.Current?.Click(targetButton.GameObject);
        if (targetToggle.Alive())
            EventSystem.Current?.Click(targetToggle.GameObject);
    }
}
