namespace TLW;

/// <summary>What music and ambience have in common: a queue of tracks that cross-fade. Not built yet: the queue.</summary>
public abstract class Soundtrack : Sound
{
    public override void OnWake()
    {
        base.OnWake();
        GameObject.MoveTo(Scenes.Kept);
    }

    public virtual MainData SaveMainData(MainData mainData) => mainData;

    public virtual void LoadMainData(MainData mainData) { }
}
