using PlayerData = Corvel.PlayerData;

namespace Veskar.Tests;

/// <summary>
/// Finds the mistakes in a game's content that would otherwise show only when a player reaches them. It checks the data that all
/// places share, then visits each place with everybody who can go there.
/// </summary>
public sealed class ContentCheck(string content)
{
    private readonly Mistakes _mistakes = new();

    public List<string> Run()
    {
        try
        {
            Check();
        }
        catch (Exception exception)
        {
            // What has been found so far usually tells why. A test's failure adds how the game stands, which tells an author nothing.
            _mistakes.Add($"The check ends here, because the game does not go on: {exception.Message.Split('\n')[0]}");
        }
        return _mistakes.Found;
    }

    private void Check()
    {
        using Play play = new(content: content);
        Assert.True(Scenes.Count > 0, "game.json names no scenes");
        // The managers are loaded before a listener can be added.
        foreach (LogLine line in Ferrow.Log.Lines.Where(line => line.Kind != LogKind.Info))
            _mistakes.AddLogged(line.Text);
        play.Tolerates = logged =>
        {
            // After a failed start, the rest of the frame logs errors that only follow from it.
            if (App.Failure is null)
                _mistakes.AddLogged(logged);
            return true;
        };
        // The window closes with this reason, while a test would wait for the title.
        play.AfterFrame = static () => Assert.True(App.Failure is null, App.Failure);
        play.ReachStart();
        List<StoryLine> lines = StoryLine.ReadAll(Path.Combine(content, "Stories"));
        DataCheck data = new(content, lines, _mistakes);
        data.Run();
        TranslationCheck translations = new(lines, _mistakes);
        translations.Run();
        new ConstantIdCheck(content, _mistakes).Run();
        // Visiting a place needs consistent lists of players and scenes.
        if (data.CanVisitPlaces)
            VisitPlaces(play, new LineCheck(lines, _mistakes), new PlaceCheck(translations, _mistakes));
    }

    /// <summary>In one game: starting it takes longer than a visit, and longer the more content there is.</summary>
    private void VisitPlaces(Play play, LineCheck lineCheck, PlaceCheck placeCheck)
    {
        PlayOpening(play);
        ReachCheck reachCheck = new(_mistakes);
        foreach (SceneData place in DataCheck.Places.Where(DataCheck.HasKnot))
        {
            Visit(play, place);
            // The game goes back to the old place when a scene does not open, and logs why.
            bool isEverybodyHere = Array.TrueForAll(place.Players, friend =>
                Find.Component<TLW.Char>(friend.Name, throwOnFail: false) is not null
            );
            if (Play.Place != place.Name || !isEverybodyHere)
            {
                _mistakes.Add($"{place.Name} cannot be entered by all its players, so nothing in it has been checked");
                continue;
            }
            reachCheck.Run(place);
            placeCheck.Run(place, lineCheck.Run(place));
            // Binding a line such as $sitEnd has already begun what the line does.
            play.Settle();
        }
        // What objects remember is stored, and their mistakes noticed, when a place is left. The last one is not.
        KickStarter.levelStorage.StoreAllOpenLevelData();
    }

    /// <summary>Starts a new game, unless one has begun by itself, and answers until the player is free.</summary>
    private static void PlayOpening(Play play)
    {
        if (Play.IsAtTitle)
        {
            play.Hands.Activate(MenuName.Main, "NewGame");
            play.Until(() => !Play.IsAtTitle, "the first place");
            play.Settle();
        }
        // A question that comes again gets another answer each time, until one leads on.
        for (int answers = 0; Play.IsChoosing; answers++)
            play.Hands.Choose(answers % KickStarter.playerInput.activeConversation!.options.Count);
    }

    private static void Visit(Play play, SceneData place)
    {
        PlayerData lead = place.Players[0];
        SwitchTo(lead);
        foreach (PlayerData friend in place.Players.Skip(1).Where(it => SceneOf(it) != place.Name))
            Perform($"$teleportInactivePlayer({friend.Name}, _{place.Name})");
        if (Play.Place != place.Name)
            Perform($"$nextScene(_{place.Name})");
        if (CustomGameLogic.Instance.mirenPrefab is not null)
            Perform("$hint(show)");

        static string SceneOf(PlayerData friend) => PlayerUtils.GetPlayerScene(friend.Id).Name;

        // A friend who is in a place that does not open is fetched from another one.
        void SwitchTo(PlayerData friend)
        {
            IEnumerable<string> others = DataCheck
                .Places.Where(other => other != place && other.Players.Contains(friend))
                .Select(other => other.Name);
            foreach (string scene in others.Except([Play.Place, SceneOf(friend)]).Prepend(SceneOf(friend)).ToArray())
            {
                if (Play.Player.ID == friend.Id)
                    return;
                if (SceneOf(friend) != scene)
                    Perform($"$teleportInactivePlayer({friend.Name}, _{scene})");
                Perform($"$nextPlayer(_{friend.Name}, {scene != Play.Place})");
            }
        }

        void Perform(string line)
        {
            ActionCustomRunInk host = new();
            host.AssignValues(null);
            InkCommand command = InkCommand.Parse(line, null);
            command.Bind();
            command.Run(host);
            play.Seconds(1);
            play.Settle();
        }
    }
}
