/*
 * Builds the buttons whose clicks RuntimeHotspotInteraction later answers. LocateSceneHotspots
 * must come first, because the other steps work on the list it stores in
 * RuntimeGameState.SceneHotspots. AddHotspotInteractionsBasedOnStitches then resets each hotspot
 * and adds a button for each section name that parses as an interaction.
 * UpdateHotspotCursorBasedOnInteractions counts the finished buttons, so it belongs after that and
 * has to be repeated when buttons change.
 */
namespace Corvel;

/// <summary>Gives a scene's hotspots the interactions that the names of the story's stitches call for.</summary>
public partial class RuntimeSceneLogic
{
    public static void LocateSceneHotspots()
    {
        List<Hotspot> hotspots = Find.ObjectsInHierarchy<Hotspot>(throwOnFail: false);
        // A player who has been moved to another scene is destroyed only later.
        hotspots.RemoveAll(hotspot => hotspot.GameObject.Get<Player>(Scope.Parents) is { IsLeaving: true });
        // The search can miss the current player's own hotspot, which would then never be
        // initialised.
        if (KickStarter.player is { } player && PlayerUtils.GetPlayerHotspot(player) is { } own && !hotspots.Contains(own))
            hotspots.Add(own);
        RuntimeGameState.SceneHotspots = hotspots;
    }

    public static void AddHotspotInteractionsBasedOnStitches()
    {
        // Resetting every hotspot before reading the names keeps a repeated call from piling up
        // buttons.
        RuntimeGameState.SceneHotspots.ForEach(InitHotspot);

        string scene = SettingsResolver.CurrentSceneName;
        KnotMeadata knot = InkUtils.GetKnotFromMetadata(scene)
            ?? throw new InkException($"The story has no knot for the scene \"{scene}\"");
        foreach (string stitch in knot.Stitches.Where(MayNameAnInteraction))
        {
            try
            {
                if (HotspotInteractionStitchParser.TryParse(stitch) is { } parsed)
                    AddHotspotInteraction(parsed.Hotspot, parsed.CursorIcon.id);
            }
            catch (Exception exception)
            {
                // One wrong name must not take the other hotspots' interactions away.
                Log.Error($"The section \"{scene}.{stitch}\" answers no interaction: {exception.Message}");
            }
        }
    }

    /// <summary>
    /// Removes the buttons made from section names as well. Called alone, as for a newcomer, it
    /// leaves a player's hotspot with just the talk button.
    /// </summary>
    public static void InitHotspot(Hotspot hotspot)
    {
        hotspot.useButtons.Clear();
        hotspot.invButtons.Clear();
        if (MetadataTagger.Check(hotspot, tags => tags.isPlayerHotspot))
            AddHotspotInteraction(hotspot, Settings.TalkCursorId);

        // Every item goes through this one button; the stitch names decide what it does.
        hotspot.unhandledInvButton = new Button { isBlocking = true };
        InitializeHotspotButton(hotspot, hotspot.unhandledInvButton);
        hotspot.provideUnhandledInvInteraction = true;
        hotspot.iconSortingOrder = Settings.HotspotIconsOrderInLayer;
    }

    public static void AddHotspotInteraction(Hotspot hotspot, int iconId)
    {
        // One button per icon: a section that names the talk icon on a player's hotspot shares the
        // button from InitHotspot. A second one would raise the count and cost the hotspot its
        // single click.
        if (hotspot.GetUseButton(iconId) is not null)
            return;
        Button button = new() { iconID = iconId, isBlocking = true };
        // The icon id must already be set, because ChooseApproach reads it to recognise a look.
        InitializeHotspotButton(hotspot, button);
        hotspot.useButtons.Add(button);
        hotspot.provideUseInteraction = true;
    }

    public static void InitializeHotspotButton(Hotspot hotspot, Button button)
    {
        button.playerAction = ChooseApproach(hotspot, button);
        button.faceAfter = true;
    }

    /// <summary>A hotspot with one enabled interaction runs it at a single click; an exit also at once on a double click.</summary>
    public static void UpdateHotspotCursorBasedOnInteractions(bool shouldCheckForEmpty)
    {
        foreach (Hotspot hotspot in RuntimeGameState.SceneHotspots)
        {
            // Disabled buttons don't count. With talk and look enabled the count is 2, so oneClick
            // is off and the double-click setting stays as it was.
            int count = hotspot.useButtons.Count(button => !button.isDisabled);
            hotspot.oneClick = count == 1;
            if (count == 1)
            {
                Button? exit = hotspot.useButtons.Find(button => button.iconID == Settings.ExitCursorId);
                exit?.isBlocking = false;
                hotspot.doubleClickingHotspot = exit is null
                    ? DoubleClickingHotspot.DoesNothing
                    : DoubleClickingHotspot.TriggersInteractionInstantly;
            }
            else if (
                count == 0
                && shouldCheckForEmpty
                && !MetadataTagger.Check(hotspot, tags => tags.hotspotRequiresNoInteraction)
            )
            {
                Ferrow.Log.Warning($"Hotspot \"{hotspot.Name}\" has no active interactions", hotspot);
            }
        }
    }

    /// <summary>
    /// "Door_Look" passes, while "Door" has no divider and is dropped. "trigger_" excludes a name
    /// wherever it occurs in it, in any letter case.
    /// </summary>
    private static bool MayNameAnInteraction(string stitch)
    {
        int divider = stitch.IndexOf('_');
        return divider >= 0
            && !stitch.Contains("trigger_", StringComparison.OrdinalIgnoreCase)
            && !IsHotspotOfAbsentPlayer(stitch[..divider]);
    }

    /// <summary>
    /// Sections for a player who is elsewhere are normal, so they are skipped quietly here and
    /// never reach the parser.
    /// </summary>
    private static bool IsHotspotOfAbsentPlayer(string name) =>
        name.EndsWith(nameof(Hotspot), StringComparison.OrdinalIgnoreCase)
        && PlayerUtils.IsValidPlayerHotspotName(name)
        && Scenes.Find(name) is null;

    /// <summary>
    /// The first match wins. A player's hotspot is never walked to, even with a marker. A look only
    /// turns the player, unless there is a marker that the tags don't tell it to ignore. Everything
    /// else walks to the marker if there is one, so hotspotDoNothing matters only without a marker.
    /// </summary>
    private static PlayerAction ChooseApproach(Hotspot hotspot, Button button)
    {
        MetadataTagger? tags = hotspot.GameObject.Get<MetadataTagger>();
        if (tags is { isPlayerHotspot: true })
            return PlayerAction.DoNothing;

        bool hasMarker = hotspot.walkToMarker.Alive();
        bool isLook = button.iconID == Settings.LookAtCursorId || button == hotspot.lookButton;
        if (isLook && (!hasMarker || tags is { hotspotIgnoreMarkerOnLook: true }))
            return PlayerAction.TurnToFace;
        if (hasMarker)
            return PlayerAction.WalkToMarker;
        return tags is { hotspotDoNothing: true } ? PlayerAction.DoNothing : PlayerAction.WalkTo;
    }
}
