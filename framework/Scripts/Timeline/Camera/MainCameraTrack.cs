namespace TLW;

/// <summary>A timeline track that cuts and blends between game cameras. It needs no binding.</summary>
public class MainCameraTrack : Track
{
    /// <summary>Raises the switch-camera event whenever another camera takes over.</summary>
    public bool callCustomEvents;

    /// <summary>A camera that reaches full weight stays the game camera after the timeline.</summary>
    public bool setsCameraAfterRunning;

    public override TrackMixer CreateMixer(Director director) => new MainCameraMixer(this);
}

/// <summary>A clip of a <see cref="MainCameraTrack"/>.</summary>
public class MainCameraShot : TrackClip
{
    /// <summary>The name of the camera's object, below the director or else anywhere in its scene.</summary>
    public string gameCamera = "";
    public float shakeIntensity;

    // As the track's settings of the same names, for this clip alone
    public bool callCustomEvents;
    public bool setsCameraAfterRunning;

    public override ClipBehaviour Create(Director director)
    {
        _Camera? camera = director.Find<_Camera>(gameCamera);
        if (camera is null && gameCamera.Length > 0)
            TLWDebug.LogWarning($"Timeline of {director.Name} cannot find a camera named '{gameCamera}'", director);
        return new MainCameraPlayableBehaviour(this, camera);
    }
}

internal sealed class MainCameraPlayableBehaviour(MainCameraShot shot, _Camera? gameCamera) : ClipBehaviour
{
    public _Camera? GameCamera => gameCamera.OrNull();
    public MainCameraShot Shot => shot;
}
