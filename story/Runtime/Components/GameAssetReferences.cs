namespace Corvel;

/// <summary>The assets that the story layer reaches by name or by role. It sits on the story layer's persistent object.</summary>
public sealed class GameAssetReferences : Component
{
    public TextAsset? gameSettings;
    public TextAsset? story;
    public TextAsset? automationStory;
    public TextAsset? gameMetadata;

    public Texture? hotspotIndicatorSolid;
    public Texture? hotspotIndicatorNonSolid;
    public Texture? moreInteractionsCursor;
    public Texture? noComboCursorTexture;

    /// <summary>The one conversation through which every story choice is shown.</summary>
    public Conversation? conversation;

    /// <summary>The template of the game layer's persistent object.</summary>
    public GameObject? customPersistentPrefab;

    public List<AudioClip> sounds = [];
    public List<Sprite> sprites = [];

    /// <summary>One flag a language, by language number.</summary>
    public List<Sprite> flags = [];

    /// <summary>The library action lists, each named like a <see cref="KnownActionList"/>.</summary>
    public List<ActionListAsset?> actionLists = [];
}
