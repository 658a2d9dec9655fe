/*
 * Checks what a scene gets when it opens, from hotspot buttons, walking speeds and warnings to
 * music, and how triggers, doors, regions, timelines and clouds behave in it. ConfigureScenes
 * describes the Yard, where the run starts, and the Cellar, which the Gate leads to and the Stairs
 * lead back from. Many expected values come from those two entries, so changing them changes the
 * tests. Run comes from PlayTest and is open before a test begins.
 */
namespace Corvel.Tests;

public sealed class SceneSetUpTests() : PlayTest(ConfigureScenes)
{
    /// <summary>
    /// Track ids as the music and ambience engines report them, with -1 for an engine that has
    /// nothing to play.
    /// </summary>
    private const int NoTrack = -1;
    private const int PauseMusic = 1;
    private const int Theme = 2;
    private const int Wind = 0;

    /// <summary>
    /// The buttons text lists an icon and a player action for each section, as in "Use
    /// WalkToMarker". A hotspot with a single button reacts to one click, one with two buttons
    /// doesn't.
    /// </summary>
    [Theory]
    [InlineData("Door", "Use WalkToMarker, Look WalkToMarker", false)]
    [InlineData("Well", "Look TurnToFace, Pick WalkTo", false)]
    [InlineData("Sign", "Look TurnToFace", true)]
    [InlineData("Bench", "Use DoNothing", true)]
    [InlineData("Gate", "Exit WalkTo", true)]
    [InlineData("BoHotspot", "Talk DoNothing", true)]
    public void Hotspots_get_one_button_for_each_icon_that_has_a_section(string name, string buttons, bool isOneClick)
    {
        Hotspot hotspot = Spot(name);
        // Equivalent ignores the order of the buttons, and strict rejects additional ones.
        Assert.Equivalent(buttons.Split(", "), hotspot.useButtons.Select(Describe), strict: true);
        Assert.Equal(isOneClick, hotspot.oneClick);
        // The Gate is the row with an exit. Its button doesn't block, and a double click on it
        // leaves at once.
        Assert.Equal(name == "Gate", !hotspot.useButtons[0].isBlocking);
        Assert.Equal(name == "Gate", hotspot.doubleClickingHotspot == DoubleClickingHotspot.TriggersInteractionInstantly);

        static string Describe(Button button) =>
            $"{InkUtils.GetCursorIconInkName(KickStarter.cursorManager.GetCursorIconFromID(button.iconID)!)} {button.playerAction}";
    }

    [Fact]
    public void A_scene_passes_its_phases_once_and_is_set_up_from_its_settings()
    {
        List<string> events = [];
        // The handlers are attached while the Yard is already open, so they see the Cellar alone.
        // Each one also reads the phase, which must have been set before its event is raised.
        RuntimeSceneEvents.BeforeSceneLoaded += scene => events.Add($"{scene} {RuntimeGameState.ScenePhase}");
        RuntimeSceneEvents.SceneLoaded += scene => events.Add($"{scene} {RuntimeGameState.ScenePhase}");
        RuntimeSceneEvents.ScenePlayable += scene => events.Add($"{scene} {RuntimeGameState.ScenePhase}");
        UseIcon("Gate", Exit);
        Run.Seconds(1);

        Assert.Equal(["Cellar BeforeLoaded", "Cellar Loaded", "Cellar Playable"], events);
        // The Cellar's WalkSpeedModifier of 0.5 comes out as a scale of 1.5, for the arriving Ann
        // as well as for Cy.
        Assert.Equal(
            ["Ann 1.5", "Cy 1.5"],
            RuntimeGameState.SceneCharacters.Select(it => $"{it.Name} {it.walkSpeedScale}").Order()
        );
        Assert.False(Spot("AnnHotspot").IsOn());
        Assert.True(Spot("CyHotspot").IsOn());
        // The Cellar lists just Cy among its players. Ann's arrival therefore gives a warning, but
        // she can still enter.
        Assert.Equal(
            ["Player \"Ann\" not associated with scene \"Cellar\"", "Hotspot \"Crate\" has no active interactions"],
            Run.Warnings
        );
    }

    [Fact]
    public void A_section_for_a_missing_hotspot_is_named_and_the_scene_still_opens()
    {
        // Adds a section for a hotspot that the Cellar doesn't have, before the scene is set up.
        InkUtils.GetKnotFromMetadata("Cellar")!.Stitches.Insert(0, "Ghost_Look");
        Run.AllowsErrors = true;
        UseIcon("Gate", Exit);
        Assert.Contains("Ghost_Look", Assert.Single(Run.Errors));
        // The faulty section comes first in the list, so the Stairs' button and the walking speed
        // show that set-up went on after the error.
        Assert.Single(Spot("Stairs").useButtons);
        Assert.Equal(1.5f, Run.Player.walkSpeedScale);
        UseIcon("Stairs", Exit);
        Assert.Equal("Yard", SettingsResolver.CurrentSceneName);
    }

    [Fact]
    public void A_game_that_starts_outside_the_title_screen_is_a_development_start() =>
        Assert.Equal(["_onNewGameStarted 1 7 2 2 -1"], Run.NotesOfStart);

    [Fact]
    public void A_pause_has_its_own_music_but_a_save_made_in_it_has_the_scenes()
    {
        RuntimeSceneLogic.TryChangeSceneMusic(ChangeMusicReason.NewScene);
        // A snapshot other than Standard shows whether leaving the pause restores the earlier one
        // or merely resets it.
        AudioMixerUtils.SetSnapshot(AudioMixerSnapshotName.NoSfx, 0);
        var scene = (Theme, Wind, AudioMixerSnapshotName.NoSfx);
        Assert.Equal(scene, Audible());

        RuntimeMenu.NavigateTo(MenuUtils.GetMenu(MenuName.Pause));
        // The pause has music of its own but no ambience, and the scene's sound has to return in
        // all three parts.
        Assert.Equal((PauseMusic, NoTrack, AudioMixerSnapshotName.Paused), Audible());
        RuntimeMenu.NavigateBack();
        Assert.Equal(scene, Audible());

        RuntimeMenu.NavigateTo(MenuUtils.GetMenu(MenuName.Pause));
        Run.Frames(3);
        // Saving inside the pause brings the scene's sound back, so that the save holds Theme and
        // Wind and not the pause music.
        Run.Save(5);
        Assert.Equal(scene, Audible());
        LoadFrom(5);
        // The tracks come back from the save, but the snapshot starts again as Standard.
        Assert.Equal((Theme, Wind, AudioMixerSnapshotName.Standard), Audible());
    }

    [Fact]
    public void A_new_game_that_begins_in_a_silent_place_ends_the_old_games_music()
    {
        RuntimeSceneLogic.TryChangeSceneMusic(ChangeMusicReason.NewScene);
        Run.Frames(3);
        // The Cellar names neither music nor ambience, so the change of music below has to stop
        // both engines and not leave the Yard's tracks playing.
        KickStarter.RestartGame(rebuildMenus: false, "Cellar");
        Run.Until(() => SettingsResolver.CurrentSceneName == "Cellar");
        RuntimeSceneLogic.TryChangeSceneMusic(ChangeMusicReason.NewScene);
        Assert.False(KickStarter.stateHandler.GetMusicEngine().IsPlaying());
        Assert.False(KickStarter.stateHandler.GetAmbienceEngine().IsPlaying());
    }

    [Theory]
    [InlineData(ScenePhase.Loaded)]
    [InlineData(ScenePhase.Playable, "Tripwire")]
    public void A_logic_trigger_runs_its_section_only_in_a_playable_scene(ScenePhase phase, params string[] sections)
    {
        RuntimeGameState.ScenePhase = phase;
        // Puts the player on the Tripwire directly. StepOn would wait for a playable scene, which
        // the first row doesn't have.
        Run.Player.Teleport(new Vector3(0, -3, 0));
        Run.Seconds(0.5f);
        Assert.Equal(sections, Run.Notes);
    }

    /// <summary>
    /// The player's own material goes before the ground's, and an empty one counts as none.
    /// "[SceneDefault]" stands for the scene's FootstepMaterial, Wood in the Yard. The hook sees
    /// the chosen material last and can change it.
    /// </summary>
    [Theory]
    [InlineData("Mud", "", "wet Mud")]
    [InlineData("[SceneDefault]", "", "wet Wood")]
    [InlineData("Mud", "Metal", "wet Metal")]
    public void A_ground_trigger_passes_its_material_through_the_games_hook(string ground, string own, string material)
    {
        Find.Component<GroundTrigger>("Mud").footstepMaterial = ground;
        Run.Player.spriteChild!.GameObject.Add<MetadataTagger>().hardcodedFootstepMaterial = own;
        RuntimeSceneLogic.OnFootstepMaterial += (chosen, _) => $"wet {chosen}";
        StepOn("Mud");

        // The trigger leaves its values in the parameters of this action list, where they can
        // still be read after the step.
        ActionListAsset list = SettingsResolver.GetActionList(KnownActionList._OnGroundTrigger);
        Assert.Equal(material, ActionListUtils.GetParameter(list, "FootstepMaterial").stringValue);
        Assert.Equal(Run.Player.GameObject, ActionListUtils.GetParameter(list, "CollisionObject").gameObject);
    }

    [Fact]
    public void A_sliding_door_opens_on_entering_and_closes_on_leaving()
    {
        Transform leaf = Find.GameObject("Leaf").Transform;
        StepOn("Porch");
        Assert.True(Find.Component<AudioSource>("Porch").IsPlaying);
        Run.Seconds(0.3f);
        // The leaf slides from 6 to 7, and has arrived within 0.3 seconds in either direction.
        Assert.Equal(7, leaf.Position.X);

        StepOn("Start");
        Run.Seconds(0.3f);
        Assert.Equal(6, leaf.Position.X);
    }

    [Fact]
    public void A_region_holds_the_hotspots_up_to_its_border_except_players_and_those_that_opt_out()
    {
        SceneRegion region = Find.Component<SceneRegion>("West");
        Assert.Equal([Spot("Door")], region.GetHotspotsInRegion(ensureRememberComponent: true));
        Assert.True(region.checkIsPlayerInRegion());
        // Both queries give their answers and still leave the region's collider disabled.
        Assert.False(region.regionCollider!.Enabled);
    }

    [Fact]
    public void A_player_start_plays_its_timeline_for_a_player_who_arrives_from_its_scene()
    {
        // The Gate leads from the Yard to the Cellar, so Ann arrives at the start that belongs to
        // the Yard.
        UseIcon("Gate", Exit);
        Assert.True(Find.Component<Director>("FromYard").IsPlaying);

        // The default start names no previous scene, and so has no arrival to show.
        PlayerStartLogic atDefault = Find.GameObject("Start").Add<PlayerStartLogic>();
        atDefault.timeline = Find.Component<Director>("FromYard");
        // The arrival above has left this timeline playing, which would spoil the last check.
        atDefault.timeline.Stop();
        Find.Component<PlayerStart>("Start").PlacePlayerAt();
        Assert.False(atDefault.timeline.IsPlaying);
    }

    [Fact]
    public void A_key_frame_plays_one_of_the_first_two_clips_within_the_volume_and_pitch_range()
    {
        RandomAudioClipPlayer player = new GameObject("Hammer").Add<RandomAudioClipPlayer>();
        AudioSource source = player.audioSource = player.GameObject.Add<AudioSource>();
        // Three clips are given, but the expected set below leaves out the third.
        string[] clips = ["Bell", "Wind", "Theme"];
        player.audioClips = [.. clips.Select(name => Assets.Find<AudioClip>($"Sounds/{name}")!)];
        player.baseVolume = 0.5f;
        player.basePitch = 2;

        HashSet<string> heard = [];
        // Fifty plays make it very unlikely that one of the two clips isn't heard. Volume and
        // pitch may each stray by 0.1 from their base: 0.4 to 0.6 around 0.5, and 1.9 to 2.1
        // around 2.
        for (int i = 0; i < 50; i++)
        {
            player.KeyFrame();
            heard.Add(source.Clip!.Name);
            Assert.InRange(source.Volume, 0.4f, 0.6f);
            Assert.InRange(source.Pitch, 1.9f, 2.1f);
        }
        Assert.True(source.IsPlaying);
        Assert.Equal(["Bell", "Wind"], heard.Order());
    }

    [Fact]
    public void Clouds_drift_across_the_sky_and_are_replaced_from_the_pool()
    {
        Sprite sprite = new(new Texture(100, 100), new Rect(0, 0, 100, 100));
        GameObject template = new("Cloud");
        template.Add<SpriteRenderer>();
        template.Add<Cloud>();
        // The sky stays inactive until the emitter has all its fields, because activating it sets
        // the clouds going.
        GameObject sky = new("Sky") { IsActive = false };
        CloudEmitter emitter = sky.Add<CloudEmitter>();
        emitter.sky = sky.Add<SpriteRenderer>();
        emitter.sky.Sprite = new Sprite(new Texture(2000, 500), new Rect(0, 0, 2000, 500));
        emitter.cloudPrefab = template;
        emitter.cloudSprites = [sprite];
        emitter.maxSize = 2;
        sky.IsActive = true;

        List<Cloud> pool = Find.ComponentsInChildren<Cloud>(sky);
        // The pool holds 24 clouds, of which 20 start out in the sky and 4 wait as spares.
        Assert.Equal((24, 20), (pool.Count, pool.Count(cloud => cloud.isBlowingInTheWind)));
        // By now even the slowest of the first clouds has left the sky.
        Run.Seconds(110);
        List<Cloud> blowing = pool.FindAll(cloud => cloud.isBlowingInTheWind);
        Assert.InRange(blowing.Count, 14, 24);
        // At 100 pixels to the unit the sky reaches from -10 to 10 and a cloud is 1 to 2 units
        // wide. A cloud that starts just outside the left edge is therefore centred between -10 -
        // 1 = -11 and -10 - 0.5 = -10.5. Clouds from the first filling would start further right.
        Assert.All(blowing, cloud => Assert.InRange(cloud.startPos.X, -11, -10.5f));
        Assert.All(blowing, cloud => Assert.InRange(cloud.Transform.LocalPosition.X, cloud.startPos.X, 10));
    }

    /// <summary>
    /// What the Cellar leaves out matters as well: no music or ambience for the silent place, and
    /// no Ann or Bo among its players.
    /// </summary>
    private static void ConfigureScenes(GameSettings settings) =>
        settings.SceneInfos = [
            new()
            {
                Name = "Yard",
                Players = ["Ann", "Bo"],
                MusicClip = "Theme",
                AmbienceClip = "Wind",
                FootstepMaterial = "Wood",
            },
            new()
            {
                Name = "Cellar",
                Players = ["Cy"],
                WalkSpeedModifier = 0.5f,
            },
        ];

    private (int Music, int Ambience, AudioMixerSnapshotName Snapshot) Audible()
    {
        // Gives a change of music or snapshot a few frames to take effect before it is read.
        Run.Frames(3);
        return (
            KickStarter.stateHandler.GetMusicEngine().GetCurrentTrackID(),
            KickStarter.stateHandler.GetAmbienceEngine().GetCurrentTrackID(),
            RuntimeGameState.CurrentAudioSnapshot
        );
    }
}
