namespace Ink;

/// <summary>The calculations whose results the recorded stories do not fix.</summary>
public sealed class CalculationTests
{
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
}
