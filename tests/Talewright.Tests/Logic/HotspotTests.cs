namespace TLW.Tests;

public class HotspotTests : InteractionTest
{
    [Fact]
    public void A_camera_limit_hides_a_hotspot_without_turning_it_off()
    {
        _Camera near = NewCamera();
        _Camera far = NewCamera();
        EventManager.OnHotspotTurnOn += _ => ActionNote.Notes.Add("on");
        EventManager.OnHotspotTurnOff += _ => ActionNote.Notes.Add("off");
        KickStarter.mainCamera!.SetGameCamera(far);
        Door.LimitToCamera = near;
        Assert.Equal((true, true), (Door.IsOn(), Door.IsOnDeactivatedLayer));
        KickStarter.mainCamera.SetGameCamera(near);
        Assert.Equal((false, ""), (Door.IsOnDeactivatedLayer, TakeNotes()));

        Door.TurnOff();
        Door.TurnOff();
        KickStarter.mainCamera.SetGameCamera(far);
        KickStarter.mainCamera.SetGameCamera(near);
        Assert.Equal((false, "off"), (Door.IsOn(), TakeNotes()));
    }

    [Fact]
    public void Hiding_unhandled_hotspots_does_not_revive_one_that_is_off()
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseInteractionThenHotspot;
        Settings.hideUnhandledHotspots = true;
        KickStarter.playerCursor.SetCursorFromID(Look);
        Hover(AtDoor);
        Assert.Null(Interaction.GetActiveHotspot());
        KickStarter.playerCursor.SetCursorFromID(Use);
        Run.Frames();
        Assert.Same(Door, Interaction.GetActiveHotspot());

        Door.TurnOff();
        Run.Frames(2);
        Assert.Null(Interaction.GetActiveHotspot());
    }

    [Theory]
    [InlineData(ScreenWorld.ScreenSpace)]
    [InlineData(ScreenWorld.WorldSpace)]
    public void The_icon_is_drawn_on_the_hotspot_while_a_script_shows_it_in_gameplay(ScreenWorld drawing)
    {
        Texture picture = new(16, 16);
        Cursors.cursorIcons[0].texture = picture;
        Settings.hotspotIcon = HotspotIcon.UseIcon;
        Settings.hotspotIconDisplay = HotspotIconDisplay.ViaScriptOnly;
        Settings.hotspotDrawing = drawing;
        Assert.Null(FindIcon());

        Door.SetIconVisibility(true, 0);
        Rect area = Assert.NotNull(FindIcon());
        Assert.Equal(Door.GetIconScreenPosition().X, area.X + area.Width / 2, 1f);

        KickStarter.stateHandler.EnforceCutsceneMode = true;
        Assert.Null(FindIcon());

        Rect? FindIcon()
        {
            Run.Frames();
            return LastFrame.AreaOf(picture);
        }
    }

    [Fact]
    public void A_detector_selects_the_nearest_hotspot_or_cycles_and_drops_one_that_turns_off()
    {
        GameObject reach = new("Reach", Run.Player.Transform);
        reach.MoveToLayer("Ignore Raycast");
        CircleCollider2D circle = reach.Add<CircleCollider2D>();
        circle.Radius = 2;
        circle.IsTrigger = true;
        reach.Add<Body2D>().IsKinematic = true;
        DetectHotspots detector = Run.Player.hotspotDetector = reach.Add<DetectHotspots>();
        Settings.hotspotDetection = HotspotDetection.PlayerVicinity;
        Settings.movementMethod = MovementMethod.Direct;
        detector.CycleHotspots(false);

        Hotspot far = NewHotspot("Far", new Vector2(-1.5f, 0));
        Hotspot near = NewHotspot("Near", new Vector2(1, 0));
        Run.Frames(5);
        Assert.Same(near, Interaction.GetActiveHotspot());
        Assert.Equal(Settings.distantHotspotLayer, Layers.NameOf(Door.GameObject.Layer));

        Settings.hotspotsInVicinity = HotspotsInVicinity.CycleMultiple;
        Hotspot? first = detector.GetSelected();
        detector.CycleHotspots(false);
        Assert.Same(first == near ? far : near, detector.GetSelected());
        detector.CycleHotspots(true);
        Assert.Same(first, detector.GetSelected());

        near.TurnOff();
        Assert.Equal([far], detector.GetAllDetectedHotspots());
    }

    [Fact]
    public void A_selected_hotspot_brightens_its_sprite_and_a_reversed_fade_starts_where_it_was()
    {
        SpriteRenderer sprite = Door.GameObject.Add<SpriteRenderer>();
        Door.highlight = Door.GameObject.Add<Highlight>();
        Door.Select();
        Run.Frames(6);
        Assert.Equal(1 + 1 / 3f, sprite.Brightness, 0.01f);
        Door.Deselect();
        Run.Frames(3);
        Assert.Equal(1 + 1 / 6f, sprite.Brightness, 0.01f);
        Run.Frames(4);
        Assert.Equal(1, sprite.Brightness);

        Door.highlight.HighlightOnInstant();
        Run.Frames(3);
        Assert.Equal(2, sprite.Brightness);
    }

    [Theory]
    [InlineData(0.3f)]
    [InlineData(0)]
    public void A_flash_rises_holds_and_ends(float fadeTime)
    {
        Highlight highlight = Door.GameObject.Add<Highlight>();
        highlight.fadeTime = fadeTime;
        highlight.flashHoldTime = 0.5f;
        highlight.Flash();
        Run.Seconds(fadeTime + 0.4f);
        Assert.Equal(1, highlight.GetHighlightAlpha());
        Run.Seconds(fadeTime + 0.2f);
        Assert.Equal(0, highlight.GetHighlightAlpha());
    }

    [Fact]
    public void An_arrow_prompt_blocks_hotspots_and_runs_the_clicked_arrow_once()
    {
        ArrowPrompt prompt = new GameObject("Arrows").Add<ArrowPrompt>();
        Cutscene list = NewList<Cutscene>(new ActionNote("up"));
        list.actionListType = ActionListType.RunInBackground;
        prompt.upArrow = new Arrow { isPresent = true, linkedCutscene = list };
        prompt.TurnOn();
        prompt.DoUp();
        Click(AtDoor);
        Run.Seconds(0.3f);
        Assert.Equal("", TakeNotes());

        Input.Mouse.MoveTo(new Vector2(640, 720 * 0.9f));
        Click();
        prompt.DoUp();
        Assert.Equal("up", TakeNotes());
        Assert.Null(KickStarter.playerInput.activeArrows);
        Assert.False(Run.Player.IsPathfinding());
    }

    [Fact]
    public void A_detector_that_a_script_fills_keeps_a_hotspot_that_leaves_its_volume()
    {
        GameObject reach = new("Reach", Run.Player.Transform);
        reach.Add<CircleCollider2D>().IsTrigger = true;
        reach.Add<Body2D>().IsKinematic = true;
        DetectHotspots detector = reach.Add<DetectHotspots>();
        detector.gatherMode = HotspotGatherMode.CustomScript;
        Hotspot near = NewHotspot("Near", Run.Player.Transform.Position.AsVector2());
        Run.Frames(5);
        Assert.Empty(detector.GetAllDetectedHotspots());

        detector.AddHotspot(near);
        near.Transform.Position += new Vector3(10, 0, 0);
        Run.Frames(5);

        Assert.Equal([near], detector.GetAllDetectedHotspots());
    }

    [Theory]
    [InlineData(InteractionSource.InScene, 0, 5)]
    [InlineData(InteractionSource.AssetFile, 0, 5)]
    [InlineData(InteractionSource.InScene, 1, -1)]
    public void Preset_parameters_reach_only_the_list_of_their_button(InteractionSource source, int buttonIndex, int expected)
    {
        Button button = Door.useButtons[0];
        button.assetFile = NewAsset("use");
        button.assetFile.useParameters = true;
        button.assetFile.DefaultParameters = [new ActionParameter(0) { parameterType = ParameterType.Integer }];
        button.interaction!.useParameters = true;
        button.interaction.parameters = [new ActionParameter(0) { parameterType = ParameterType.Integer }];
        Door.interactionSource = source;
        SetInteractionParameters preset = Door.GameObject.Add<SetInteractionParameters>();
        preset.hotspot = Door;
        preset.buttonIndex = buttonIndex;
        preset.initialGUIData = new GUIData([new(0) { parameterType = ParameterType.Integer, intValue = 5 }], [-1]);

        Click(AtDoor);

        List<ActionParameter> parameters =
            source == InteractionSource.InScene ? button.interaction.parameters : button.assetFile.GetParameters()!;
        Assert.Equal(("use", expected), (TakeNotes(), parameters[0].intValue));
    }

    [Theory]
    [InlineData(InteractionSource.InScene)]
    [InlineData(InteractionSource.AssetFile)]
    public void A_button_hands_its_hotspot_to_its_list(InteractionSource source)
    {
        Button button = Door.useButtons[0];
        button.parameterID = 0;
        button.assetFile = NewAsset("use");
        button.assetFile.useParameters = true;
        button.assetFile.DefaultParameters = [new ActionParameter(0) { parameterType = ParameterType.GameObject }];
        button.interaction!.useParameters = true;
        button.interaction.parameters = [new ActionParameter(0) { parameterType = ParameterType.GameObject }];
        Door.interactionSource = source;

        Click(AtDoor);

        List<ActionParameter> parameters =
            source == InteractionSource.InScene ? button.interaction.parameters : button.assetFile.GetParameters()!;
        Assert.Equal(("use", Door.GameObject), (TakeNotes(), parameters[0].gameObject));
    }

    private static _Camera NewCamera()
    {
        GameObject camera = new("Camera");
        camera.Add<Camera>();
        return camera.Add<GameCamera2D>();
    }
}
