/*
 * Maps the keyword of a story line to a new, still unbound command. Create is the entry point: it
 * first updates the flag that lets a pause be skipped along with a speech, then asks the game's
 * own service, then the table, and throws when neither knows the keyword. The flag is static game
 * state, so creating a command has an effect even if the command is never run, and the order in
 * which commands are created matters. Parameters play no part here; each command reads its own in
 * BindInk.
 */
namespace Corvel;

/// <summary>The keywords of the built-in commands, one row each. They are case-sensitive.</summary>
public static class CommandKeywords
{
    /// <summary>
    /// Holds factories rather than commands, because a command keeps its bound parameters in
    /// fields: two "cam" lines sharing one instance would overwrite each other's camera and
    /// duration. Each keyword may occur once, since the initializer adds the rows one by one and a
    /// duplicate throws while the class is being initialized, which makes every later use of the
    /// class fail too. The pause keyword comes from the constant that Create also compares with, so
    /// both change together. The automation script's commands supply their keywords through
    /// CommandName, while the other rows spell theirs out here, so renaming one of those also means
    /// changing the story lines that use it.
    /// </summary>
    private static readonly Dictionary<string, Func<InkCommand>> _table = new()
    {
        // Pause, flow and time
        { LibraryConstants.Ink_AwaitCommandPrefix, () => new SleepCommand() },
        { "assert", () => new AssertCommand() },
        { "break", () => new BreakCommand() },
        { "list", () => new ListCommand() },
        { "nop", () => new NoOperationCommand() },
        { "noSleep", () => new NoSleepCommand() },
        { "time", () => new TimeCommand() },
        //
        // Logging
        { "actionLog", () => new ActionLogCommand() },
        { "error", () => new ErrorCommand() },
        { "firstGameplayStarted", () => new FirstGameplayStartedCommand() },
        { "log", () => new LogCommand() },
        { "warning", () => new WarningCommand() },
        //
        // Movement, position and facing
        { "ensureFacingCam", () => new EnsureFacingCameraCommand() },
        { "face", () => new FaceCommand() },
        { "faceObject", () => new FaceObjectCommand() },
        { "faceStack", () => new FaceStackCommand() },
        { "move", () => new MoveCommand() },
        { "movePath", () => new MovePathCommand() },
        { "moveToPlayer", () => new MoveToPlayerCommand() },
        { "offscreen", () => new OffscreenCommand() },
        { "path", () => new PathCommand() },
        { "playerMovement", () => new PlayerMovementCommand() },
        { "posX", () => new PosXCommand() },
        { "posXY", () => new PosXYCommand() },
        { "posXYZ", () => new PosXYZCommand() },
        { "posY", () => new PosYCommand() },
        { "posZ", () => new PosZCommand() },
        { "speakPosX", () => new SpeakPosXCommand() },
        { "speakPosXY", () => new SpeakPosXYCommand() },
        { "speakPosY", () => new SpeakPosYCommand() },
        { "stopPlayerMoving", () => new StopPlayerMovingCommand() },
        { "teleport", () => new TeleportCommand() },
        //
        // Inventory, objectives, achievements and acts
        { "achievement", () => new AchievementCommand() },
        { "act", () => new ActCommand() },
        { "item", () => new ItemCommand() },
        { "itemMove", () => new ItemMoveCommand() },
        { "itemsAssignAll", () => new ItemsAssignAllCommand() },
        { "itemsClearAll", () => new ItemsClearAllCommand() },
        { "objective", () => new ObjectiveCommand() },
        //
        // Visibility, situations, states, menus and documents
        { "callout", () => new CalloutCommand() },
        { "document", () => new DocumentCommand() },
        { "hide", () => new HideCommand() },
        { "inGameMenu", () => new InGameMenuCommand() },
        { "menu", () => new MenuCommand() },
        { "navigateClear", () => new NavigateClearCommand() },
        { "navigateTo", () => new NavigateToCommand() },
        { "show", () => new ShowCommand() },
        { "sit", () => new SitCommand() },
        { "sitEnd", () => new SitEndCommand() },
        { "state", () => new StateCommand() },
        { "textKey", () => new TextKeyCommand() },
        { "toggle", () => new ToggleCommand() },
        //
        // Animation, sorting, timelines and scene objects
        { "charAnims", () => new CharAnimationsCommand() },
        { "charScale", () => new CharScaleCommand() },
        { "component", () => new ComponentCommand() },
        { "forceIdle", () => new ForceIdleCommand() },
        { "parent", () => new ParentCommand() },
        { "particles", () => new ParticlesCommand() },
        { "sorting", () => new SortingCommand() },
        { "sortingMap", () => new SortingMapCommand() },
        { "spine", () => new SpineCommand() },
        { "spriteDirection", () => new CharSpriteDirectionCommand() },
        { "standardAnim", () => new StandardCharacterAnimationCommand() },
        { "timeline", () => new TimelineCommand() },
        { "walkSpeed", () => new WalkSpeedCommand() },
        //
        // Hotspots, triggers, regions and navigation
        { "defaultPlayerStart", () => new DefaultPlayerStartCommand() },
        { "hotspot", () => new HotspotCommand() },
        { "hotspotInteraction", () => new HotspotInteractionCommand() },
        { "hotspotRename", () => new HotspotRenameCommand() },
        { "navMesh", () => new NavMeshCommand() },
        { "navMeshHole", () => new NavMeshHoleCommand() },
        { "region", () => new RegionCommand() },
        { "trigger", () => new TriggerCommand() },
        //
        // Sound, music, reverb and camera
        { "audioSnapshot", () => new AudioSnapshotCommand() },
        { "cam", () => new CameraCommand() },
        { "camShake", () => new CameraShakeCommand() },
        { "defaultCam", () => new DefaultCameraCommand() },
        { "defaultReverb", () => new DefaultReverbCommand() },
        { "fadeCam", () => new CameraFadeCommand() },
        { "music", () => new MusicCommand() },
        { "oneshotSound", () => new SoundOneShotCommand() },
        { "reverb", () => new ReverbCommand() },
        { "spatialSound", () => new SoundSpatialCommand() },
        //
        // Saving, scenes, players and titles
        { "autosave", () => new AutoSaveCommand() },
        { "endGame", () => new EndGameCommand() },
        { "leavingScene", () => new LeavingSceneCommand() },
        { "load", () => new LoadCommand() },
        { "loadingScene", () => new LoadingSceneCommand() },
        { "nextPlayer", () => new NextPlayerCommand() },
        { "nextScene", () => new NextSceneCommand() },
        { "nextTitleData", () => new NextTitleDataCommand() },
        { "playerButton", () => new PlayerButtonCommand() },
        { "playerPos", () => new PlayerPosCommand() },
        { "teleportInactivePlayer", () => new TeleportInactivePlayerCommand() },
        { "teleportPlayerStart", () => new TeleportPlayerStartCommand() },
        { "updatePlayerButtons", () => new UpdatePlayerButtonsCommand() },
        { "url", () => new UrlCommand() },
        //
        // Automated playthroughs
        { "automationEvent", () => new AutomationEventCommand() },
        { "pauseAutomation", () => new PauseAutomationCommand() },
        { "runAutomation", () => new RunAutomationCommand() },
        { AutomateChoiceCommand.CommandName, () => new AutomateChoiceCommand() },
        { AutomateCombineCommand.CommandName, () => new AutomateCombineCommand() },
        { AutomateExamineCommand.CommandName, () => new AutomateExamineCommand() },
        { AutomateHotspotCommand.CommandName, () => new AutomateHotspotCommand() },
        { AutomateStartNewGame.CommandName, () => new AutomateStartNewGame() },
        { AutomateSwitchPlayerCommand.CommandName, () => new AutomateSwitchPlayerCommand() },
        { AutomateTransferItemCommand.CommandName, () => new AutomateTransferItemCommand() },
        { AutomateTriggerCommand.CommandName, () => new AutomateTriggerCommand() },
        { AutomateWaitCommand.CommandName, () => new AutomateWaitCommand() },
    };

    /// <summary>A new command for the keyword. The game's own keywords win over the built-in ones.</summary>
    public static InkCommand Create(string keyword)
    {
        // Only a pause that directly follows a skipped speech is skipped with it.
        if (keyword != LibraryConstants.Ink_AwaitCommandPrefix)
            RuntimeGameState.ShouldSkipNextPauseDueToSpeechSkip = false;

        // Each step runs only if the one before gave null. Without a custom service, or when it
        // returns null, the table is asked; a missing keyword yields a null factory, which is not
        // invoked, and the exception follows. So "cam" becomes a CameraCommand unless the service
        // supplies its own command, while "Cam" misses the table and throws unless the service
        // knows it. A service must therefore return null for keywords it does not handle, as
        // anything else hides the built-in command. The skip flag has already been cleared by
        // then, even for a keyword that turns out to be unknown.
        return SettingsResolver.CustomGameRuntimeService?.OnInkCommand(keyword)
            ?? _table.GetValueOrDefault(keyword)?.Invoke()
            ?? throw new InkParseException($"Unrecognized command \"{keyword}\"");
    }
}
