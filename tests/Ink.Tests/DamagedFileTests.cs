/*
 * Checks by random sampling that damaged story files and saved states are either refused with
 * InkFormatException or can be played on. AnyStory picks a compiled story, Damage corrupts it or a
 * state saved from it, and Play then reads and chooses within fixed limits. Any other exception
 * fails the test.
 */
using CsCheck;

namespace Ink;

public sealed class DamagedFileTests
{
    /// <summary>
    /// Sorted, so that a number drawn by the generator means the same story whatever order the file
    /// system lists them in.
    /// </summary>
    private static readonly string[] _stories =
    [
        .. Directory
            .GetFiles(Path.Combine(AppContext.BaseDirectory, "Cases"), "*.json")
            .Where(file => !file.EndsWith(".expected.json"))
            .Order()
            .Select(File.ReadAllText),
    ];

    private static Gen<string> AnyStory => Gen.Int[0, _stories.Length - 1].Select(number => _stories[number]);

    [Fact]
    public void A_damaged_story_is_refused_or_plays_as_far_as_it_can() =>
        AnyStory.SelectMany(Damage.To).Sample(PlayIfItOpens, iter: 3000);

    [Fact]
    public void A_damaged_state_is_refused_and_leaves_the_story_alone_or_plays_as_far_as_it_can() =>
        AnyStory
            .SelectMany(json =>
            {
                Story story = Open(json);
                // Two moves first, so that the damaged state comes from a story under way.
                Play(story, moves: 2);
                return Damage.To(story.SaveState()).Select(state => (json, state));
            })
            .Sample(
                saved =>
                {
                    Story story = Open(saved.json);
                    string before = story.SaveState();
                    try
                    {
                        story.LoadState(saved.state);
                    }
                    catch (InkFormatException)
                    {
                        // A refused load must change nothing, so the state saved again has to
                        // equal the one from before. Play goes on after either outcome.
                        Assert.Equal(before, story.SaveState());
                    }
                    Play(story, moves: 5);
                },
                iter: 3000
            );

    private static void PlayIfItOpens(string json)
    {
        Story story;
        try
        {
            story = Open(json);
        }
        catch (InkFormatException)
        {
            return;
        }
        Play(story, moves: 5);
    }

    private static Story Open(string json)
    {
        Story story = new(json);
        story.ProblemFound += _ => { };
        return story;
    }

    /// <summary>Reads and chooses; whatever the story does, it ends after a bounded number of steps and throws nothing but its own exception.</summary>
    private static void Play(Story story, int moves)
    {
        for (int move = 0; move < moves; move++)
        {
            // A damaged story may loop for ever, so reading stops after 20 lines per move.
            for (int line = 0; line < 20 && story.CanContinue; line++)
                story.Continue();
            story = Reopen(story);
            // Varies the choice with the move: among three choices, five moves take 0, 1, 2, 0, 1.
            if (story.CurrentChoices.Count > 0)
                story.Choose(move % story.CurrentChoices.Count);
        }
    }

    /// <summary>
    /// Saves and loads after each move, so whatever state the damage led to must survive the round
    /// trip.
    /// </summary>
    private static Story Reopen(Story story)
    {
        story.LoadState(story.SaveState());
        return story;
    }
}
