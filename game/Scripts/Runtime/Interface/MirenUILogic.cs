namespace Veskar;

/// <summary>Starts the hint character at scale zero, so that it is invisible until its animation scales it up.</summary>
public sealed class MirenUILogic : Component
{
    public Transform? spineAnimation;

    public override void OnWake() => spineAnimation?.LocalScale = new Vector3(0, 0, 1);
}
