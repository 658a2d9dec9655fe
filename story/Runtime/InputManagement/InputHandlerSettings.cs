namespace Corvel;

/// <summary>What differs between the input methods: interface sizes, camera and walking factors, and a few behaviours.</summary>
public sealed class InputHandlerSettings
{
    public float MenuButtonHeight { get; init; } = 45;
    public float CameraFollowSpeed { get; init; } = 10;
    public float InventoryCursorModifier { get; init; } = 1;
    public bool SupportsTabletUI { get; init; }

    /// <summary>The tablet layout applies on screens whose aspect ratio is below this.</summary>
    public float? TabletScreenRatioLowerLimit { get; init; }
    public float TabletUIScaleFactor { get; init; } = 1;
    public Vector2 CameraTrackFreedom { get; init; }
    public Vector2 CameraCursorInfluence { get; init; }
    public Vector3 InventoryScale { get; init; } = new(1, 1, 0);
    public Vector3 InGameScale { get; init; } = new(1, 1, 0);
    public Vector3 ConversationScale { get; init; } = new(1, 1, 0);
    public Vector3 InteractionScale { get; init; } = new(1, 1, 0);
    public Vector3 InteractionTooltipScale { get; init; } = new(1, 1, 0);
    public float WalkSpeedModifier { get; init; } = 1;
    public float RunSpeedModifier { get; init; } = 1;
    public float DialogueFontModifier { get; init; } = 1;
    public float MenuLabelFontModifier { get; init; } = 1;
    public float HotspotFontModifier { get; init; } = 1;
    public bool ShowCursorSpeedOption { get; init; }
    public bool ShowHelpOnGameStarted { get; init; }

    /// <summary>The interface is pointed at with the framework's simulated cursor instead of the mouse.</summary>
    public bool InterceptsPoint { get; init; }

    /// <summary>Going back from the title screen's first menu quits the game.</summary>
    public bool PhoneStyleBackFunctionality { get; init; }

    /// <summary>The in-game bar has a save button, and automatic saves are called quick saves.</summary>
    public bool HasInGameSaves { get; init; }

    /// <summary>By document title, the title of this method's own version of that document.</summary>
    public Dictionary<string, string> DocumentReplacements { get; init; } = [];
}
