/*
 * Feeds the engine stories that are malformed, that never end, that are nested very deeply or that
 * fail while playing, and checks how it gives up or copes. A malformed story must fail in the
 * constructor, while a fault during play goes to a listener if there is one and is thrown
 * otherwise. In both of those cases the story can't continue afterwards.
 */
namespace Ink;

public sealed class InvalidStoryTests
{
    /// <summary>
    /// Each place is a part of the message that must be present. Byte offsets count from 0: in the
    /// cut-off story, byte 26 is the opening quote of the unfinished string.
    /// </summary>
    [Theory]
    [InlineData("", "byte 0")]
    [InlineData("""{"inkVersion":22,"root":[]}""", "version 22")]
    [InlineData("""{"inkVersion":21,"root":[["^Cut o""", "byte 26")]
    [InlineData("""{"inkVersion":21,"root":[["explode",null],"done",null]}""", "\"explode\"")]
    [InlineData("""{"inkVersion":21,"root":[["^A",{"->":"attic"},null],"done",null]}""", "0.1: \"attic\" leads nowhere")]
    [InlineData("""{"root":[["done",null],"done",null]}""", "\"inkVersion\" is missing")]
    public void An_invalid_story_is_refused_with_the_location_of_the_error(string json, string place) =>
        Assert.Contains(place, Assert.Throws<InkFormatException>(() => new Story(json)).Message);

    [Theory]
    [InlineData("""{"->":"0"}""")]
    [InlineData("""{"->t->":"0"}""")]
    [InlineData("""["thread",{"->":"0"},null]""")]
    [InlineData("""" "^word ",{"->":"0"} """")]
    [InlineData("""" "#","ev",{"VAR?":"t"},"out","/ev","/#",{"->":"0"} """")]
    [InlineData("""" "ev",0,2000000000,"seq","pop","/ev",{"->":"0"} """")]
    [InlineData("""" "ev",{"VAR?":"t"},{"VAR?":"t"},"+",{"VAR=":"t","re":true},"/ev",{"->":"0"} """")]
    public void An_infinite_loop_ends_with_an_error(string loop)
    {
        // Long enough that loops which print or double this text grow quickly: the "+" case makes
        // it 1,000,000 characters in its first pass and 2,000,000 in its second.
        string longText = new('x', 500_000);
        Story story = Compiled.Open(
            Compiled.Json(loop, $$""" "str","^{{longText}}","/str",{"VAR=":"t"}, """),
            out List<StoryProblem> problems
        );
        story.Continue();
        Assert.Equal(ProblemKind.Error, Assert.Single(problems).Kind);
        Assert.False(story.CanContinue);
    }

    [Fact]
    public void A_story_plays_however_deep_it_is_nested()
    {
        // A reader or player that recursed once per level could overflow the stack here, which in
        // .NET ends the whole process rather than failing one test.
        const int depth = 100_000;
        string nested =
            $"{string.Concat(Enumerable.Repeat("[", depth))}\"^Deep down.\",\"\\n\",\"end\"{string.Concat(Enumerable.Repeat(",null]", depth))}";
        Assert.Equal("Deep down.\n", new Story(Compiled.Json(nested)).Continue());
    }

    [Fact]
    public void Without_a_listener_an_error_is_thrown_and_the_story_waits_for_a_reset()
    {
        Story story = new(Compiled.Json(""" "^Before. ","ev","str","^a","/str",2,"*","out","/ev" """));
        Assert.Throws<StoryException>(story.Continue);
        Assert.Equal("Before.", story.CurrentText);
        Assert.Single(story.Errors);

        // Moving elsewhere doesn't clear the error, so the story stays stopped until its state is
        // reset.
        story.GoTo("0");
        Assert.False(story.CanContinue);
        story.ResetState();
        Assert.True(story.CanContinue);
        Assert.Empty(story.Errors);
    }
}
