namespace TLW;

/// <summary>Holds no data: every game has one, so that its set of managers is complete.</summary>
public class SceneManager : DataAsset { }
