/*
 * Shows which verbs a hotspot or an item offers, and which button runs each. The first component
 * to wake fills the static interactUIs and becomes Instance. Input handlers then call NoTooltip,
 * ForHotspot or ForItem, and each starts with PreShow, which hides all the icons, so only those
 * turned on afterwards are visible. An icon ID is also the index into interactUIs, which ties the
 * list's order to the cursor icons. The Input and IsActive left on each entry tell which button
 * stands for which verb.
 */
namespace Corvel;

/// <summary>
/// The row of verb icons under the hotspot label. With a controller each icon gets a face button and is turned to point at
/// it; with the mouse the icons of an item show the left and the right mouse button.
/// </summary>
public sealed class HotspotInteractionTooltipLogic : Component
{
    /// <summary>The face buttons in the order they are given out. Each is a quarter turn clockwise from the one before.</summary>
    private static readonly KnownInput[] _commands =
    [
        KnownInput.CommandEast,
        KnownInput.CommandSouth,
        KnownInput.CommandWest,
        KnownInput.CommandNorth,
    ];

    public UiLayout containerGroup = null!;
    public Sprite? mouseButtonSprite;
    public GameObject lookContainer = null!;
    public UiButton lookButton = null!;
    public UiImage lookIcon = null!;
    public GameObject pickContainer = null!;
    public UiButton pickButton = null!;
    public UiImage pickIcon = null!;
    public GameObject workContainer = null!;
    public UiButton workButton = null!;
    public UiImage workIcon = null!;
    public GameObject talkContainer = null!;
    public UiButton talkButton = null!;
    public UiImage talkIcon = null!;
    public GameObject exitContainer = null!;
    public UiButton exitButton = null!;
    public UiImage exitIcon = null!;

    private Sprite? _lookSprite;
    private Sprite? _pickSprite;

    /// <summary>
    /// Static state can outlive a run. Without this, OnWake could find the old Instance and keep
    /// entries that point at the previous run's objects.
    /// </summary>
    static HotspotInteractionTooltipLogic() =>
        GameRun.RegisterReset(() =>
        {
            Instance = null;
            interactUIs = [];
        });

    public enum Usage
    {
        Hide,
        OverHotspot,
        OverItem,
        OverButton,
    }

    public static HotspotInteractionTooltipLogic? Instance
    {
        get => field.OrNull();
        private set;
    }

    /// <summary>The entries by cursor icon ID: look, pick, work, talk, exit.</summary>
    public static IReadOnlyList<InteractionUIInfo> interactUIs { get; private set; } = [];
    public bool isSpritesSwapped { get; private set; }

    public override void OnWake()
    {
        // A further component leaves the entries of the first one alone, and its own fields stay
        // out of the list.
        if (Instance is not null)
            return;
        interactUIs = new List<InteractionUIInfo>
        {
            new(0, lookContainer, lookButton, lookIcon),
            new(1, pickContainer, pickButton, pickIcon),
            new(2, workContainer, workButton, workIcon),
            new(3, talkContainer, talkButton, talkIcon),
            new(4, exitContainer, exitButton, exitIcon),
        };
        // The pictures are remembered before any swap, so SwapSprites can set them from these
        // copies and does not depend on what the buttons show at the time.
        _lookSprite = PictureOf(lookButton)?.Sprite;
        _pickSprite = PictureOf(pickButton)?.Sprite;
        Instance = this;
    }

    public void NoTooltip(int offset) => PreShow(offset);

    public void ForHotspot(Hotspot hotspot, int offset, bool isForGamepad)
    {
        PreShow(offset);
        if (isForGamepad)
            SwapSprites(false);
        // Disabled buttons count here too, although the loop below leaves them out. PreShow has
        // already run, so the icons are hidden when this throws.
        if (hotspot.useButtons.Count > _commands.Length)
            throw new NotImplementedException($"The maximum number of supported hotspot interactions are {_commands.Length}");

        int position = 0;
        // The highest icon ID gets the first face button. With look (0), pick (1) and talk (3)
        // enabled, talk gets East, pick South and look West. Position advances only for enabled
        // buttons, so there are no gaps.
        foreach (Button button in hotspot.useButtons.Where(it => !it.isDisabled).OrderByDescending(it => it.iconID))
        {
            AssignCommand(interactUIs[button.iconID], position++);
            SetActive(button.iconID, true);
        }
    }

    public void ForItem(InvItem item, bool isForGamepad, int offset)
    {
        PreShow(offset);
        GameSettings settings = SettingsResolver.Settings;
        // The order decides the buttons. Pick comes first, on East or the left mouse button, and
        // look second, on South or the right one. A document has only look, which therefore moves
        // to the first place.
        int[] iconIds = SettingsResolver.CheckIsDocumentItem(item.id)
            ? [settings.LookAtCursorId]
            : [settings.PickUpCursorId, settings.LookAtCursorId];
        for (int position = 0; position < iconIds.Length; position++)
        {
            InteractionUIInfo entry = interactUIs[iconIds[position]];
            if (isForGamepad)
                AssignCommand(entry, position);
            else
                ShowMouseButton(entry, isRightButton: position > 0);
            SetActive(entry.IconId, true);
        }
    }

    public void SwapToMouseSprites()
    {
        foreach (InteractionUIInfo entry in interactUIs)
            entry.IconImage.Sprite = mouseButtonSprite;
    }

    /// <summary>Exchanges the pictures of the look and pick buttons, or restores them.</summary>
    public void SwapSprites(bool isSwap)
    {
        // Repeated calls with the same value change nothing, so callers may ask for a state
        // without checking the present one.
        if (isSwap == isSpritesSwapped)
            return;
        PictureOf(lookButton)?.Sprite = isSwap ? _pickSprite : _lookSprite;
        PictureOf(pickButton)?.Sprite = isSwap ? _lookSprite : _pickSprite;
        isSpritesSwapped = isSwap;
    }

    public static void SetActive(int iconId, bool isActive)
    {
        // The object and the entry's flag change together, so IsActive can be read without looking
        // at the scene. An ID outside the list throws.
        interactUIs[iconId].Container.IsActive = isActive;
        interactUIs[iconId].IsActive = isActive;
    }

    private static UiImage? PictureOf(UiButton button) => button.Target as UiImage;

    private static KnownInput ResolveInputForInteraction(int position) =>
        position < _commands.Length
            ? _commands[position]
            : throw new NotImplementedException($"No command for position {position}");

    private static void AssignCommand(InteractionUIInfo entry, int position)
    {
        entry.Input = ResolveInputForInteraction(position);
        // Position 0 leaves the icon unturned for East, and position 2 turns it by -180 degrees
        // for West. The angle is set, not added, so repeated calls do not accumulate.
        entry.IconImage.Transform.LocalAngles = new Vector3(0, 0, -90 * position);
    }

    /// <summary>The picture shows the left button. "Look" is on the right for most items but on the left for documents.</summary>
    private static void ShowMouseButton(InteractionUIInfo entry, bool isRightButton)
    {
        Transform icon = entry.IconImage.Transform;
        // The sign may be left from an earlier call. Taking the absolute value first keeps a
        // second right-button call from mirroring the icon back to the left.
        float width = Math.Abs(icon.LocalScale.X);
        icon.LocalScale = icon.LocalScale with { X = isRightButton ? -width : width };
    }

    /// <summary>
    /// Only the Y of the padding changes. The scale is read anew each time, so it follows a change
    /// of input method.
    /// </summary>
    private void PreShow(int offset)
    {
        Transform.LocalScale = RuntimeGameState.InputHandlerInfo.Settings.InteractionTooltipScale;
        containerGroup.Padding = containerGroup.Padding with { Y = offset };
        for (int iconId = 0; iconId < interactUIs.Count; iconId++)
            SetActive(iconId, false);
    }

    public sealed record InteractionUIInfo(int IconId, GameObject Container, UiButton Button, UiImage IconImage)
    {
        /// <summary>The face button that runs this interaction.</summary>
        public KnownInput Input { get; set; }
        /// <summary>
        /// Hiding an entry does not clear Input, which may still hold the button of an earlier
        /// hotspot, so check this first.
        /// </summary>
        public bool IsActive { get; set; }
    }
}
