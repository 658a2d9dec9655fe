/*
 * Checks how TaleGame.ConvertTokens turns tokens in square brackets into text. Open fills the
 * variables manager with values that the tokens refer to, among them texts that contain tokens
 * themselves. Other tests supply values from a list's parameters, an object's variables, a
 * script's event or the custom tokens of RuntimeVariables. What cannot be resolved stays in the
 * text as it was written.
 */
namespace TLW.Tests;

public class TokenTests
{
    /// <summary>
    /// Variable 5 is made of two others, so its text needs a second round of replacement. Variable
    /// 6 yields itself and never changes, while 7 yields itself twice and grows with every round.
    /// </summary>
    private static TestRun Open() => TestRun.Open("Yard", _ => KickStarter.variablesManager.vars.AddRange([
                new()
                {
                    id = 3,
                    type = VariableType.Integer,
                    val = 12,
                },
                new()
                {
                    id = 4,
                    type = VariableType.String,
                    textVal = "coins",
                },
                new()
                {
                    id = 5,
                    type = VariableType.String,
                    textVal = "[var:3] [var:4]",
                },
                new()
                {
                    id = 6,
                    type = VariableType.String,
                    textVal = "[var:6]",
                },
                new()
                {
                    id = 7,
                    type = VariableType.String,
                    textVal = "<[var:7][var:7]>",
                },
            ]));

    /// <summary>
    /// An unknown ID leaves the whole text alone: in the third case [var:3] stays as well, although
    /// that variable exists. Tokens with no number, or with nothing to look them up in, also stay.
    /// </summary>
    [Theory]
    [InlineData("Score: [var:3], again [var:3]", "Score: 12, again 12")]
    [InlineData("You have [var:5].", "You have 12 coins.")]
    [InlineData("[var:99] and [var:3]", "[var:99] and [var:3]")]
    [InlineData("[var:] [localvar:2] [param:1] [compvar:0:1] [ ]", "[var:] [localvar:2] [param:1] [compvar:0:1] [ ]")]
    [InlineData("[var:6]", "[var:6]")]
    public void Tokens_are_replaced_by_their_values(string text, string expected)
    {
        using TestRun run = Open();
        Assert.Equal(expected, TaleGame.ConvertTokens(text));
    }

    [Fact]
    public void A_recursive_token_terminates()
    {
        using TestRun run = Open();
        // The text of variable 7 doubles its tokens in each round, so ten rounds would already
        // make 1024. Only an upper bound is checked, as the exact length depends on where the
        // replacement gives up.
        Assert.InRange(TaleGame.ConvertTokens("[var:7]").Length, 1, 100_000);
    }

    [Fact]
    public void A_running_list_fills_in_its_parameters()
    {
        using TestRun run = Open();
        // The value 4 of the first parameter is the ID of a variable, and [paramval:1] follows it
        // to that variable's text, "coins". The second parameter holds its number itself.
        List<ActionParameter> parameters =
        [
            new()
            {
                ID = 1,
                label = "Prize",
                parameterType = ParameterType.GlobalVariable,
                intValue = 4,
            },
            new()
            {
                ID = 2,
                label = "Price",
                parameterType = ParameterType.Integer,
                intValue = 30,
            },
        ];
        Assert.Equal("coins for 30", TaleGame.ConvertTokens("[paramval:1] for [param:2]", 0, null, parameters));
    }

    [Fact]
    public void Variables_of_an_object_are_named_by_its_constant_ID()
    {
        using TestRun run = Open();
        GameObject chest = new("Chest");
        chest.Add<ConstantID>().constantID = 8;
        run.Frames();
        chest
            .Add<Variables>()
            .vars.Add(
                new GVar
                {
                    id = 2,
                    type = VariableType.Integer,
                    val = 4,
                }
            );
        // The first number is the constant ID of the object and the second the ID of a variable in
        // its Variables component.
        Assert.Equal("4 left", TaleGame.ConvertTokens("[compvar:8:2] left"));
    }

    [Fact]
    public void Scripts_supply_the_texts_of_their_own_tokens()
    {
        using TestRun run = Open();
        // The keys have to be registered here for the event to be asked about them. The listener
        // gets the part behind the colon, and its empty answer for "mute" removes that token.
        KickStarter.runtimeVariables.TextEventTokenKeys = ["key", "mute"];
        EventManager.OnRequestTextTokenReplacement += (key, value) => key == "key" ? value.ToUpperInvariant() : "";
        Assert.Equal("press A or B", TaleGame.ConvertTokens("press [key:a] or [key:b][mute:x]"));
    }

    [Fact]
    public void Custom_tokens_survive_a_save()
    {
        using TestRun run = Open();
        RuntimeVariables variables = KickStarter.runtimeVariables;
        variables.SetCustomToken(1, "old");
        variables.SetCustomToken(2, "c");
        variables.SetCustomToken(1, "a|b");
        string text = variables.GetCustomTokensAsString();
        // Setting token 1 again replaced its old text and moved it behind token 2. The bar within
        // the text is escaped, as a bare one separates entries.
        Assert.Equal("2:c|1:a*PIPE*b", text);

        variables.ClearCustomTokens();
        variables.AssignCustomTokensFromString(text);
        // Loading an empty text leaves the tokens in place, as the next line shows.
        variables.AssignCustomTokensFromString("");
        Assert.Equal("a|b, c, [token:3]", TaleGame.ConvertTokens("[token:1], [token:2], [token:3]"));
    }
}
