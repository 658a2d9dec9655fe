namespace TLW.Tests;

/// <summary>What the player sees of a hotspot under each display setting.</summary>
public class HotspotDisplayTests : InteractionTest
{
    private readonly Texture _icon = new(16, 16);

    public HotspotDisplayTests()
    {
        Cursors.cursorIcons[0].texture = _icon;
        Cursors.cursorDisplay = CursorDisplay.Never;
        Settings.hotspotIcon = HotspotIcon.UseIcon;
        Door.highlight = Door.GameObject.Add<Highlight>();
    }

    public static MatrixTheoryData<HotspotIconDisplay, ScreenWorld> Displays =>
        new(Enum.GetValues<HotspotIconDisplay>(), Enum.GetValues<ScreenWorld>());

    private bool IsIconDrawn => LastFrame.Shows(_icon);

    [Theory]
    [MemberData(nameof(Displays))]
    public void Each_display_setting_shows_the_icon_on_its_own_occasions(HotspotIconDisplay display, ScreenWorld drawing)
    {
        Dictionary<HotspotIconDisplay, string> expected = new()
        {
            [HotspotIconDisplay.Never] = "",
            [HotspotIconDisplay.Always] = "idle hovered left flashing scripted",
            [HotspotIconDisplay.OnlyWhenHighlighting] = "hovered flashing",
            [HotspotIconDisplay.OnlyWhenFlashing] = "flashing",
            [HotspotIconDisplay.ViaScriptOnly] = "scripted",
        };
        Settings.hotspotIconDisplay = display;
        Settings.hotspotDrawing = drawing;
        List<string> shown = [];

        Observe("idle", 0.2f);
        Hover(AtDoor);
        Observe("hovered", 0.5f);
        Hover(AtNothing);
        Observe("left", 0.5f);
        Door.Flash();
        Observe("flashing", 0.2f);
        Run.Seconds(1);
        Door.SetIconVisibility(true);
        Observe("scripted", 0.5f);
        Door.TurnOff();
        Observe("off", 0.05f);

        Assert.Equal(expected[display], string.Join(' ', shown));

        void Observe(string occasion, float afterSeconds)
        {
            Run.Seconds(afterSeconds);
            if (IsIconDrawn)
                shown.Add(occasion);
        }
    }

    [Theory]
    [InlineData(ScreenWorld.ScreenSpace)]
    [InlineData(ScreenWorld.WorldSpace)]
    public void A_hotspot_that_is_hidden_for_the_selected_verb_shows_no_icon(ScreenWorld drawing)
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseInteractionThenHotspot;
        Settings.hideUnhandledHotspots = true;
        Settings.hotspotIconDisplay = HotspotIconDisplay.Always;
        Settings.hotspotDrawing = drawing;

        Assert.Equal([true, false, true], new[] { Use, Look, Talk }.Select(IsIconDrawnFor));

        bool IsIconDrawnFor(int verb)
        {
            KickStarter.playerCursor.SetCursorFromID(verb);
            Run.Frames(2);
            return IsIconDrawn;
        }
    }

    [Fact]
    public void The_highlight_grows_as_the_cursor_comes_nearer()
    {
        Settings.scaleHighlightWithMouseProximity = true;
        Hover(AtNothing);
        float far = Door.highlight!.GetHighlightIntensity();
        Hover(AtDoor - Vector2.UnitX);
        float near = Door.highlight.GetHighlightIntensity();

        Assert.Equal(0, far);
        Assert.InRange(near, 0.5f, 1);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_hotspot_outside_the_players_detector_moves_to_the_distant_layer_only_when_asked(bool isAsked, bool staysActive)
    {
        Run.Player.hotspotDetector = new GameObject("Reach").Add<DetectHotspots>();
        Settings.hotspotDetection = HotspotDetection.PlayerVicinity;
        Settings.placeDistantHotspotsOnSeparateLayer = isAsked;
        Run.Frames(2);

        Assert.Equal(staysActive ? HotspotLayers.Active : HotspotLayers.Distant, Door.GameObject.Layer);
    }
}
