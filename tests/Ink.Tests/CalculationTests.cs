/*
 * Feeds small postfix calculations in compiled ink to a Story and checks the text it prints and
 * the problems it reports. Compiled wraps the instructions in a minimal story, and one Continue
 * runs them.
 */
namespace Ink;

/// <summary>The calculations whose results the recorded stories do not fix.</summary>
public sealed class CalculationTests
{
    /// <summary>
    /// A null result means that the calculation is reported as a problem and prints nothing.
    /// Integer division and INT cut towards zero, so -7/2 gives -3, while FLOOR goes down, so -4.8
    /// gives -5. Results beyond the int range do not wrap: 50000 * 50000 prints 2500000000.
    /// </summary>
    [Theory]
    [InlineData("""0.1,0.2,"+" """, "0.3")]
    [InlineData("""1.5,2,"*",2,"/" """, "1.5")]
    [InlineData("""-7,2,"/" """, "-3")]
    [InlineData("""-4.8,"INT" """, "-4")]
    [InlineData("""-4.8,"FLOOR" """, "-5")]
    [InlineData("""2,-1,"POW" """, "0.5")]
    [InlineData("""3000000000.0,0,"+" """, "3000000000")]
    [InlineData("""0.00002,0,"+" """, "0.00002")]
    [InlineData("""1,0,"/" """, null)]
    [InlineData("""1.5,0,"/" """, null)]
    [InlineData("""-2147483648,-1,"/" """, "2147483648")]
    [InlineData("""50000,50000,"*" """, "2500000000")]
    [InlineData("""true,"void","+" """, null)]
    public void A_calculation_prints_its_result_or_is_reported(string calculation, string? result)
    {
        Story story = Compiled.Open(
            Compiled.Json($""" "ev",{calculation},"out","/ev","\n","end" """),
            out List<StoryProblem> problems
        );
        Assert.Equal(result == null ? "" : $"{result}\n", story.Continue());
        Assert.Equal(result == null ? 1 : 0, problems.Count);
    }

    [Theory]
    [InlineData("==", "false true false")]
    [InlineData("!=", "true false true")]
    [InlineData("<", "true false false")]
    [InlineData("<=", "true true false")]
    [InlineData(">", "false false true")]
    [InlineData(">=", "false true true")]
    public void A_comparison_is_exact_at_its_limit(string comparison, string expected)
    {
        // The columns hold a left side that is smaller, equal and greater; the rows use integers,
        // fractions and a mix of both. All rows must print the same three answers.
        string[][] calculations =
        [
            ["1,2", "2,2", "3,2"],
            ["1.5,2.5", "2.5,2.5", "3.5,2.5"],
            ["1,1.5", "2.0,2", "3,2.5"],
        ];
        foreach (string[] row in calculations)
        {
            string content = string.Join(""","^ ",""", row.Select(pair => $""" "ev",{pair},"{comparison}","out","/ev" """));
            Story story = Compiled.Open(Compiled.Json($"""{content},"\n","end" """), out List<StoryProblem> problems);
            Assert.Equal($"{expected}\n", story.Continue());
            Assert.Empty(problems);
        }
    }
}
