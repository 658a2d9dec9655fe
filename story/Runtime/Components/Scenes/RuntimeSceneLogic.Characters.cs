namespace Corvel;

/// <summary>Sets up a scene's cameras and characters from the settings of the game, the scene and the input method.</summary>
public partial class RuntimeSceneLogic
{
    /// <summary>Lets the game replace a character's footstep material. With several subscribers the last answer counts.</summary>
    public static event Func<string, Char?, string>? OnFootstepMaterial;

    private static InputHandlerSettings InputSettings => RuntimeGameState.InputHandlerInfo.Settings;

    public static void UpdateCameras()
    {
        foreach (GameCamera2D camera in Find.ObjectsInHierarchy<GameCamera2D>(throwOnFail: false))
        {
            if (camera.targetIsPlayer)
            {
                camera.dampSpeed = InputSettings.CameraFollowSpeed;
                camera.freedom = InputSettings.CameraTrackFreedom;
            }
            camera.followCursor = InputSettings.CameraCursorInfluence != Vector2.Zero;
            camera.cursorInfluence = InputSettings.CameraCursorInfluence;
            camera.cutsceneBehaviour = CursorInfluenceCamera.CutsceneBehaviour.Allow;
        }
    }

    public static void LocateSceneCharacters()
    {
        List<Char> characters = Find.ObjectsInHierarchy<Char>(throwOnFail: false);
        if (KickStarter.player is { } player && !characters.Contains(player))
            characters.Add(player);
        characters.RemoveAll(character => CharacterUtils.IsDummyPlayer(character) || character is Player { IsLeaving: true });
        RuntimeGameState.SceneCharacters = characters;
        RuntimeGameState.ScenePlayers = [.. characters.OfType<Player>()];
    }

    public static void UpdateCharacters()
    {
        SceneInfo scene = SettingsResolver.CurrentSceneData.SceneInfo;
        KickStarter.settingsManager.verticalReductionFactor =
            Settings.PlayerSettings.VerticalMovementFactor * scene.VerticalMovementModifier;
        foreach (Char character in RuntimeGameState.SceneCharacters)
        {
            character.walkSpeedScale = WalkSpeedWith(InputSettings, scene);
            character.runSpeedScale = RunSpeedWith(InputSettings, scene);
        }
    }

    public static void UpdateFootstepSounds()
    {
        foreach (Char character in RuntimeGameState.SceneCharacters.Where(CharacterUtils.CanWalk))
            UpdateFootstepSounds(character);

        // Turned on again, they also fire for whoever is on their ground already, as after a load in the same place.
        foreach (GroundTrigger ground in Find.ObjectsInHierarchy<GroundTrigger>(throwOnFail: false).Where(it => it.IsOn()))
            ground.TurnOn();
    }

    public static string OnFootstepMaterialChanging(string material, Char? character) =>
        OnFootstepMaterial?.Invoke(material, character) ?? material;

    public static void ValidateScene()
    {
        if (KickStarter.player is not { ID: not LibraryConstants.DummyPlayerId } player)
            return;
        SceneData scene = SettingsResolver.CurrentSceneData;
        if (scene.UnassociatedPlayers.Any(stranger => stranger.Id == player.ID))
            Ferrow.Log.Warning($"Player \"{player.Name}\" not associated with scene \"{scene.Name}\"");
    }

    /// <summary>Repeats the set-up after the story has moved a player into or out of the scene.</summary>
    public static void CharactersInSceneChanged(PlayerInfo playerInfo, bool isPlayerEnter)
    {
        LocateSceneCharacters();
        UpdateCharacters();
        LocateSceneHotspots();
        if (!isPlayerEnter)
            return;

        string name = playerInfo.Name;
        if (RuntimeGameState.SceneCharacters.AtMostOne(it => it.Name == name, $"character named \"{name}\"") is not { } newcomer)
        {
            Log.Error($"No player by the name of \"{name}\" could be found in scene \"{SettingsResolver.CurrentSceneName}\"");
            return;
        }
        InitHotspot(PlayerUtils.GetPlayerHotspot(newcomer)!);
        // The scene's own set-up is over, so nothing else would give the newcomer its single click and its footsteps.
        UpdateHotspotCursorBasedOnInteractions(shouldCheckForEmpty: false);
        if (CharacterUtils.CanWalk(newcomer))
            UpdateFootstepSounds(newcomer);
    }

    /// <summary>While a character speaks, a listener on its audio source stops its mouth during the silences.</summary>
    public static void UpdateAudioPauseListener(Char? speakingCharacter, bool enable)
    {
        if (!Settings.IsAudioPauseListenerEnabled || speakingCharacter.OrNull() is not { speechAudioSource: { } source } speaker)
            return;
        // A character without skeletal animations has no mouth to stop.
        if (enable && speaker.GameObject.Get<SpineReAnimator>(Scope.Children) is not null)
            source.GameObject.EnsureComponent<AudioPauseListener>(throwInRuntime: false);
        else
            source.GameObject.Get<AudioPauseListener>()?.DestroyNow();
    }

    internal static float WalkSpeedWith(InputHandlerSettings input, SceneInfo scene) =>
        Settings.PlayerSettings.WalkSpeedScale * scene.WalkSpeedModifier * input.WalkSpeedModifier;

    internal static float RunSpeedWith(InputHandlerSettings input, SceneInfo scene) =>
        Settings.PlayerSettings.RunSpeedScale * scene.RunSpeedModifier * input.RunSpeedModifier;

    private static void UpdateFootstepSounds(Char character)
    {
        ActionListAsset list = SettingsResolver.GetActionList(KnownActionList._ChangeFootstepSounds);
        string ground = SettingsResolver.CurrentSceneData.SceneInfo.FootstepMaterial;
        ActionListUtils.SetParameter(list, "Collider", character);
        ActionListUtils.SetParameter(list, "Material", FootstepMaterialOf(character, ground));
        list.Interact();
    }

    private static string FootstepMaterialOf(Char? character, string ground)
    {
        string? own = character?.spriteChild?.GameObject.Get<MetadataTagger>()?.hardcodedFootstepMaterial;
        return OnFootstepMaterialChanging(string.IsNullOrWhiteSpace(own) ? ground : own, character);
    }
}
