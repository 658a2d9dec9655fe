using System.Collections;

namespace TLW;

/// <summary>Shows its object only while one of the chosen cameras is active.</summary>
public class LimitVisibility : Component
{
    /// <summary>Superseded by <see cref="limitToCameras"/>.</summary>
    public _Camera? limitToCamera;
    public List<_Camera> limitToCameras = [];
    public bool affectChildren;

    /// <summary>Hides the object from the chosen cameras instead.</summary>
    public bool negateEffect;

    private readonly List<Renderer> _renderers = [];
    private VideoPlayer? _videoPlayer;
    private Routine? _delayedChange;

    /// <summary>Hides the object whatever the camera. Unlocking changes nothing until the next camera switch.</summary>
    public bool IsLockedOff
    {
        get;
        set
        {
            field = value;
            if (value)
                SetVisibility(false);
        }
    }

    public override void OnWake()
    {
        _videoPlayer = GameObject.Get<VideoPlayer>();
        if (affectChildren)
            GameObject.GetAll(_renderers, Scope.Children);
        else if (GameObject.Get<Renderer>() is { } renderer)
            _renderers.Add(renderer);
    }

    public override void OnEnable()
    {
        if (limitToCamera.Alive() && !limitToCameras.Contains(limitToCamera))
            limitToCameras.Add(limitToCamera);
        limitToCamera = null;
        EventManager.OnSwitchCamera += OnSwitchCamera;
    }

    public override void OnDisable() => EventManager.OnSwitchCamera -= OnSwitchCamera;

    /// <summary>Applies the active camera's visibility now, instead of at the next camera switch.</summary>
    internal void Refresh() => OnSwitchCamera(null, KickStarter.mainCamera?.attachedCamera, 0);

    private void OnSwitchCamera(_Camera? from, _Camera? to, float transitionTime)
    {
        if (IsLockedOff)
            return;
        if (IsListed(to))
        {
            SetVisibility(!negateEffect);
        }
        else if (IsListed(from) && transitionTime > 0)
        {
            _delayedChange?.Stop();
            _delayedChange = StartRoutine(ChangeAfter(transitionTime));
        }
        else
            SetVisibility(negateEffect);
    }

    private bool IsListed(_Camera? camera) => camera is not null && limitToCameras.Contains(camera);

    private IEnumerator ChangeAfter(float seconds)
    {
        yield return new Wait(seconds);
        SetVisibility(negateEffect);
    }

    private void SetVisibility(bool isVisible)
    {
        _delayedChange?.Stop();
        _videoPlayer?.Alpha = isVisible ? 1 : 0;
        foreach (Renderer renderer in _renderers)
            renderer.Enabled = isVisible;
    }
}
