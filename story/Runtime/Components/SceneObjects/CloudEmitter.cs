/*
 * OnWake checks the setup, measures the sky and builds a fixed pool of clouds, most of them
 * visible from the start. After that OnUpdate moves the visible clouds, hides those that reach the
 * right edge and tries once per interval to send a free one in from the left. Clouds are reused,
 * not created or destroyed, so the pool's size caps how many can be seen. Hide and Show work as a
 * pair: Hide picks the next sprite and size, and Show reads the resulting bounds to place the
 * cloud.
 */
namespace Corvel;

/// <summary>Keeps a pool of cloud sprites drifting from left to right across a sky. It stands at the centre of that sky.</summary>
public sealed class CloudEmitter : Component
{
    private const int OrderAboveSky = 10;
    private const float SlowestSpeed = 0.1f;
    private const float SpawnInterval = 1;

    public SpriteRenderer? sky;

    /// <summary>A template with a sprite renderer and a <see cref="Cloud"/>.</summary>
    public GameObject? cloudPrefab;
    public List<Sprite> cloudSprites = [];
    public List<Sprite> darkCloudSprites = [];
    public bool useDarkClouds;

    /// <summary>The usual number of clouds over a sky of scale 1. It varies by a fifth either way.</summary>
    public float cloudiness = 20;
    /// <summary>
    /// The chance in percent that an attempt brings a cloud once the minimum is reached. At 0,
    /// clouds come only while there are fewer than the minimum.
    /// </summary>
    public float cloudSpawnPercentage = 30;
    public float wind = 0.2f;
    /// <summary>
    /// A share of the wind, not a speed: with wind 0.2 and a value of 1, a cloud gains between 0
    /// and 0.2.
    /// </summary>
    public float windVariation = 1;
    public float minSize = 0.5f;
    public float maxSize = 1;

    /// <summary>The distances kept from the sky's lower and upper edge.</summary>
    public float minAltitude;
    public float maxAltitude;

    private readonly List<Cloud> _cloudPool = [];
    private Vector3 _skySize;
    private int _minCloudCount;
    /// <summary>
    /// Show raises it and Blow lowers it. Hide leaves it alone, because OnWake also hides clouds
    /// that were never counted.
    /// </summary>
    private int _currentCloudCount;
    private float _timeSinceLast;

    private Vector3 HidePos => new(_skySize.X / 2, -_skySize.Y / 2, 0);

    public override void OnWake()
    {
        if (sky is null || cloudPrefab is null || (useDarkClouds ? darkCloudSprites : cloudSprites).Count == 0)
            throw new InvalidOperationException($"Cloud emitter \"{Name}\" needs a sky, a cloud template and cloud sprites");
        if (sky.Transform.Scale.X < 0)
            throw new InvalidOperationException("Sky X scale must not be negative");

        _skySize = sky.Bounds.Extents * 2;
        minSize = Math.Clamp(minSize, 0.1f, 1);
        maxSize = Math.Clamp(maxSize, 0.1f, 1);
        float usualCount = sky.Transform.LocalScale.X * cloudiness;
        // With scale 1 and cloudiness 20, the minimum is 16, the pool holds 24 and 20 clouds are
        // shown at once.
        _minCloudCount = (int)(usualCount * 0.8f);
        for (int i = 0; i < (int)(usualCount * 1.2f); i++)
        {
            Cloud cloud = Find.Component<Cloud>(cloudPrefab.Copy(Transform));
            RendererOf(cloud).SortingLayer = sky.SortingLayer;
            RendererOf(cloud).Order = sky.Order + OrderAboveSky;
            _cloudPool.Add(cloud);
            // Must precede Show, which needs the sprite and scale chosen here to know the cloud's
            // size.
            Hide(cloud);
            if (i < (int)usualCount)
                Show(cloud, isInitial: true);
        }
    }

    public override void OnUpdate()
    {
        foreach (Cloud cloud in _cloudPool)
        {
            if (cloud.isBlowingInTheWind)
                Blow(cloud);
        }

        _timeSinceLast += Time.Delta;
        if (_timeSinceLast > SpawnInterval)
        {
            // Time beyond the interval is dropped, so a long frame still leads to a single
            // attempt.
            _timeSinceLast = 0;
            TrySpawn();
        }
    }

    private static SpriteRenderer RendererOf(Cloud cloud) => cloud.GameObject.Get<SpriteRenderer>()!;

    private void Blow(Cloud cloud)
    {
        // The lower limit keeps clouds moving right even with no wind or a negative one, so each
        // still reaches its end and returns to the pool.
        cloud.Transform.LocalPosition += Vector3.UnitX * MathF.Max(SlowestSpeed, wind + cloud.windVariation) * Time.Delta;
        if (cloud.Transform.LocalPosition.X < cloud.endPos.X)
            return;
        _currentCloudCount--;
        Hide(cloud);
    }

    private void TrySpawn()
    {
        // Below the minimum the chance is 100, which the draw never reaches, so a free cloud is
        // sure to appear.
        float chance = _currentCloudCount < _minCloudCount ? 100 : cloudSpawnPercentage;
        if (Chance.Int(1, 100) < chance && _cloudPool.Find(static cloud => !cloud.isBlowingInTheWind) is { } free)
            Show(free, isInitial: false);
    }

    private void Hide(Cloud cloud)
    {
        // Read at each hiding, so a change of useDarkClouds shows only as clouds are recycled.
        // OnWake checks just the list selected at that time; the other needs sprites before a
        // switch.
        List<Sprite> sprites = useDarkClouds ? darkCloudSprites : cloudSprites;
        float size = Chance.Float(minSize, maxSize);
        RendererOf(cloud).Sprite = sprites[Chance.Int(0, sprites.Count)];
        RendererOf(cloud).Enabled = false;
        cloud.Transform.LocalScale = new Vector3(size, size, 1);
        cloud.Transform.LocalPosition = HidePos;
        cloud.isBlowingInTheWind = false;
    }

    private void Show(Cloud cloud, bool isInitial)
    {
        Vector3 size = RendererOf(cloud).Bounds.Extents * 2;
        Vector3 half = _skySize / 2;
        // One cloud width beyond the left edge: a sky 20 wide and a cloud 2 wide give -12, and the
        // end is at 10. Initial clouds start anywhere between the two, so the sky is filled from
        // the first frame.
        float left = -size.X - half.X;
        // With a sky 10 high, a cloud 1 high, minAltitude 2 and maxAltitude 3, y lies between -3
        // and 3.
        float y = Chance.Float(minAltitude - half.Y, size.Y + half.Y - maxAltitude);
        cloud.startPos = new Vector3(isInitial ? Chance.Float(left, half.X) : left, y, 0);
        cloud.endPos = new Vector3(half.X, y, 0);
        cloud.windVariation = Chance.Float(0, wind * windVariation);
        cloud.Transform.LocalPosition = cloud.startPos;
        cloud.isBlowingInTheWind = true;
        RendererOf(cloud).Enabled = true;
        _currentCloudCount++;
    }
}
