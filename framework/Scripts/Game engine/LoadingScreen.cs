namespace TLW;

/// <summary>Marks the objects of the loading scene, so that a game's scripts can find them. It has no behaviour.</summary>
public class LoadingScreen : Component;
