/*
 * Recolours the sprite renderers in every late update from the map that ResetTintMap chose on
 * waking, on scene initialisation or after loading. SetIntensity changes the strength at once or
 * starts a fade, which OnLate advances before it colours. The renderers are collected only in
 * OnWake, so sprites added later stay untinted.
 */
namespace TLW;

/// <summary>Tints its object's sprite, or all child sprites, with a tint map's colour at the object's position.</summary>
public class FollowTintMap : Component
{
    /// <summary>Follows the scene's own map, and not <see cref="tintMap"/>.</summary>
    public bool useDefaultTintMap;
    public TintMap? tintMap;
    public float intensity; // 0: its own colours, 1: wholly tinted
    public bool affectChildren;

    private readonly List<SpriteRenderer> _spriteRenderers = [];
    private TintMap? _actualTintMap;

    private float _initialIntensity;
    private float _targetIntensity;
    private float _fadeStartTime;
    private float _fadeTime; // 0: no fade is running

    public override void OnWake()
    {
        if (KickStarter.settingsManager.IsInLoadingScene())
            return;
        GameObject.GetAll(_spriteRenderers, affectChildren ? Scope.AllChildren : Scope.Self);
        // Lets SaveData store the configured strength even if SetIntensity is never called.
        _targetIntensity = intensity;
        ResetTintMap();
    }

    public override void OnEnable() => EventManager.OnInitialiseScene += ResetTintMap;

    public override void OnDisable() => EventManager.OnInitialiseScene -= ResetTintMap;

    public override void OnLate()
    {
        // A fade pauses here too, but it is timed from its start, so it catches up once a map is
        // alive.
        if (!_actualTintMap.Alive())
            return;
        if (_fadeTime > 0)
            Fade();

        Vector2 position = Transform.Position.AsVector2();
        foreach (SpriteRenderer renderer in _spriteRenderers)
        {
            renderer.Color = _actualTintMap.GetColorData(position, intensity, renderer.Color.A);
        }
    }

    /// <summary>Looks up the map that it should now follow.</summary>
    public void ResetTintMap()
    {
        // Remains the fallback when the scene has no live map of its own.
        _actualTintMap = tintMap;
        if (useDefaultTintMap && KickStarter.Optional.sceneSettings is not null)
        {
            if (KickStarter.sceneSettings.tintMap.Alive())
                _actualTintMap = KickStarter.sceneSettings.tintMap;
            else
                TLWDebug.Log($"{GameObject.Name} cannot find Tint Map to follow!", this);
        }
        // OnLate writes no colours without a live map, so an old tint would otherwise stay. Alpha
        // is kept.
        foreach (SpriteRenderer renderer in _spriteRenderers)
            renderer.Color = new Color(1, 1, 1, renderer.Color.A);
    }

    public void SetIntensity(float targetIntensity, float fadeTime = 0)
    {
        _targetIntensity = targetIntensity;
        // A call during a fade goes on from the strength reached: halfway from 0 to 1, a new
        // target of 0 starts at 0.5.
        _initialIntensity = intensity;
        _fadeStartTime = Time.Now;
        _fadeTime = fadeTime;
        if (fadeTime <= 0)
            intensity = targetIntensity;
    }

    public VisibilityData SaveData(VisibilityData data)
    {
        data.useDefaultTintMap = useDefaultTintMap;
        // A save during a fade stores its end value, because LoadData applies the intensity
        // without fading.
        data.tintIntensity = _targetIntensity;
        // With 0, LoadData leaves tintMap as it is.
        data.tintMapID = !useDefaultTintMap && tintMap.Alive() ? Serializer.GetConstantID(tintMap.GameObject) : 0;
        return data;
    }

    public void LoadData(VisibilityData data)
    {
        useDefaultTintMap = data.useDefaultTintMap;
        SetIntensity(data.tintIntensity);
        if (!useDefaultTintMap && data.tintMapID != 0)
            tintMap = ConstantID.GetComponent<TintMap>(data.tintMapID);
        ResetTintMap();
    }

    private void Fade()
    {
        float share = Math.Clamp(TaleGame.Interpolate(_fadeStartTime, _fadeTime, MoveMethod.Linear), 0, 1);
        intensity = Maths.Lerp(_initialIntensity, _targetIntensity, share);
        // The clamped share has just put the intensity exactly on its target.
        if (share >= 1)
            _fadeTime = 0;
    }
}
