namespace TLW;

/// <summary>One arrow of an <see cref="ArrowPrompt"/>, and the list that choosing it runs.</summary>
public class Arrow
{
    public bool isPresent;
    public ActionList? linkedCutscene;
    public ActionListAsset? linkedActionList;
    public Texture? texture;

    /// <summary>Where it was last drawn, in GUI pixels from the top left.</summary>
    public Rect rect;

    public void Draw()
    {
        if (texture.Alive())
            Gui.Draw(texture, rect, Fit.Inside);
    }

    public void Run(ActionListSource source)
    {
        if (source == ActionListSource.InScene)
            linkedCutscene.OrNull()?.Interact();
        else
            linkedActionList.OrNull()?.Interact();
    }
}
