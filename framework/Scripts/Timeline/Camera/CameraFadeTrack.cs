namespace TLW;

/// <summary>A timeline track that covers the screen with the textures of its clips, as opaque as their weight.</summary>
public class CameraFadeTrack : Track
{
    public override TrackMixer CreateMixer(Director director) => new CameraFadeMixer();

    private sealed class CameraFadeMixer : TrackMixer
    {
        public override void OnFrame(ReadOnlySpan<ClipInput> inputs, FerrowObject? binding)
        {
            var (first, second) = TrackInputs.FindActive<CameraFadePlayableBehaviour>(inputs, static it =>
                it.OverlayTexture.Alive()
            );
            ActiveClip<CameraFadePlayableBehaviour>? shown = second ?? first;
            KickStarter.mainCamera?.SetTimelineFadeOverride(shown?.Behaviour.OverlayTexture, shown?.Weight ?? 0);
        }

        public override void OnStop() => KickStarter.mainCamera?.ReleaseTimelineFadeOverride();
    }
}

/// <summary>A clip of a <see cref="CameraFadeTrack"/>.</summary>
public class CameraFadeShot : TrackClip
{
    public Texture? overlayTexture;

    public override ClipBehaviour Create(Director director) => new CameraFadePlayableBehaviour(overlayTexture);
}

internal sealed class CameraFadePlayableBehaviour(Texture? overlayTexture) : ClipBehaviour
{
    public Texture? OverlayTexture => overlayTexture;
}
