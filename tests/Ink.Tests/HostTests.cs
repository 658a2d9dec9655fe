/*
 * Uses Story as a host game does: jumping to sections, binding functions, calling ink functions,
 * reading variables, and saving and loading. Some tests play harbour.json, others a few
 * instructions wrapped by Compiled. Together they fix what a host may rely on when its own
 * function throws, when the story has changed since a save, and how little memory playing takes.
 */
namespace Ink;

public sealed class HostTests
{
    private static readonly string _harbour = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "harbour.json"));

    [Fact]
    public void A_game_plays_the_sections_of_a_story()
    {
        Story story = Compiled.Open(_harbour, out List<StoryProblem> problems);
        List<object?> rung = [];
        story.Bind("hour", _ => 15);
        // Records its argument, so the test can tell when the story rings and with which number.
        story.Bind("ring", times =>
        {
            rung.Add(times[0]);
            return null;
        });
        story.GoTo("Shared.tunnel_gateway");
        story.Continue();
        story.GoTo("Harbour.arrive", resetCallStack: false, "Ada", story.ListOf("_item._Rope", "_item._Old_Lamp"));

        Assert.Equal("The sun stands over the boats.\n", story.Continue());
        Assert.Equal(["id 1"], story.CurrentTags);
        // This call falls between two lines; the next Continue must still give the line that
        // follows, undisturbed by it.
        Assert.Equal(false, story.Call("_checkPlayerEnabled", 1));
        Assert.Equal("Ada carries _Old_Lamp, _Rope.\n", story.Continue());
        Assert.Equal(["id 3", "id 5", "id 7"], story.CurrentChoices.Select(choice => choice.Tags.Single()));
        Assert.Equal(["_Old_Lamp", "_Rope", "_Sea_Chart"], ((InkList)story["carried"]!).AllItems.Select(item => item.Name));

        story.Choose(2);
        // Choosing alone runs no content: the bell is rung once the story is read on.
        Assert.Empty(rung);
        while (story.CanContinue)
            story.Continue();
        Assert.Equal([2], rung);
        Assert.Equal("Ada goes home.\n", story.CurrentText);
        Assert.Equal(true, story.Call("_checkPlayerEnabled", 1));
        Assert.Empty(problems);
    }

    [Fact]
    public void A_line_interrupted_by_an_exception_in_the_host_can_be_read_again()
    {
        // Adds 1 to n before it calls ask, so an exception from ask strikes when the variable has
        // already changed.
        const string countAndAsk =
            """ "ev",{"VAR?":"n"},1,"+",{"VAR=":"n","re":true},{"x()":"ask"},"out",{"VAR?":"n"},"out","/ev","\n","end" """;
        Story story = new(Compiled.Json(countAndAsk, """0,{"VAR=":"n"},"""));
        Exception broken = new InvalidOperationException();
        story.Bind("ask", _ => broken == null ? "No. " : throw broken);

        Assert.Same(broken, Assert.Throws<InvalidOperationException>(story.Continue));
        // The interrupted line is undone, n included. Without that, reading it again would count
        // twice and print 2 instead of 1.
        Assert.Equal(0, story["n"]);
        broken = null!;
        Assert.Equal("No. 1\n", story.Continue());
    }

    [Fact]
    public void A_bound_function_may_use_variables_but_not_move_the_story()
    {
        Story story = new(
            Compiled.Json(""" "ev",{"x()":"game"},"out",{"VAR?":"n"},"out","/ev","\n","end" """, """0,{"VAR=":"n"},""")
        );
        story.Bind("game", _ =>
        {
            // The change is seen by the rest of the same line: n goes from 0 to 5 and is printed
            // after the call. The null returned prints nothing.
            story["n"] = (int)story["n"]! + 5;
            Assert.Throws<StoryException>(story.Continue);
            Assert.Throws<StoryException>(() => story.GoTo("0"));
            return null;
        });
        Assert.Equal("5\n", story.Continue());
    }

    [Fact]
    public void A_state_of_a_story_that_was_changed_since_loads_as_far_as_it_can()
    {
        Story old = Compiled.Open(_harbour, out _);
        old.GoTo("Harbour.arrive", true, "Ben", old.ListOf("_item._Rope"));
        while (old.CanContinue)
            old.Continue();
        string state = old.SaveState();

        // Renames a variable and a list item, so the old state holds two names that this story
        // lacks. Each must be reported as a problem, while the choices still load.
        Story changed = Compiled.Open(
            _harbour.Replace("_isSituation", "_isScene").Replace("_Rope", "_Cable"),
            out List<StoryProblem> problems
        );
        changed.LoadState(state);
        Assert.All(["_isSituation", "_item._Rope"], gone => Assert.Contains(problems, problem => problem.Text.Contains(gone)));
        Assert.Equal(false, changed["_isScene"]);
        Assert.Equal(["Ask for a boat.", "Ring the bell."], changed.CurrentChoices.Select(choice => choice.Text));
        changed.Choose(0);
        Assert.Equal("Ask for a boat.\n", changed.Continue());
    }

    [Fact]
    public void Playing_allocates_only_the_returned_strings()
    {
        const string line = "A line of plain text with a number in it: ";
        Story story = new(
            Compiled.Json(
                $$""" "^{{line}}","ev",{"VAR?":"n"},"out",{"VAR?":"n"},1,"+",{"VAR=":"n","re":true},"/ev","\n",{"->":"0"} """,
                """1000,{"VAR=":"n"},""",
                """ "half":[{"temp=":"x"},"ev",{"VAR?":"x"},2,">","/ev","~ret",null], """
            )
        );
        // Boxed once out here, so that the box is not counted as an allocation of the call.
        object four = 4;

        // The text has 42 characters, the number 4 and the line break 1, which makes 47. The
        // number starts at 1000 and stays at four digits for all the rounds played here. A
        // character takes two bytes, so 100 lines may cost 100 * (2 * 47 + 26) = 12000 bytes.
        const int letters = 47,
            emptyText = 26;
        Assert.Equal(letters, story.Continue().Length);
        AssertAllocates(100 * (2 * letters + emptyText), () => story.Continue());
        AssertAllocates(0, () => _ = story["n"]);
        AssertAllocates(0, () => _ = story.Call("half", four));
    }

    private static void AssertAllocates(long atMost, Action action)
    {
        // The first hundred rounds also pay for what is set up just once; measuring starts after
        // them.
        Repeat(); // warms up
        Assert.InRange(Allocated.By(Repeat), 0, atMost);

        void Repeat()
        {
            for (int round = 0; round < 100; round++)
                action();
        }
    }
}
