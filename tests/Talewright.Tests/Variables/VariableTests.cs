/*
 * Checks how a GVar holds, converts and announces its value, and how global variables are played
 * with, saved and loaded. GlobalVariables works by ID on the runtime copies that a run makes from
 * the variables manager, while SaveSystem turns a list of variables into one text and back. The
 * properties of a GVar, such as IntegerValue, apply limits and raise events; its fields, such as
 * val, are written directly, which the tests use to set up a state unnoticed. An open run comes
 * first, as events, shared labels and warnings depend on it.
 */
namespace TLW.Tests;

public class VariableTests
{
    [Fact]
    public void Only_a_real_change_is_announced()
    {
        using var run = TestRun.Open("Yard");
        List<string> changes = [];
        EventManager.OnVariableChange += variable => changes.Add(variable.GetValue());

        GVar number = new() { type = VariableType.Float, floatVal = 1 };
        // As a float this is the next number above 1, so it differs from the old value but is too
        // close to count as a change.
        number.FloatValue = 1.0000001f;
        number.FloatValue = 1.5f;
        // False is what a new Boolean already holds, so this assignment is not announced. The same
        // goes for the second true below.
        GVar answer = new() { type = VariableType.Boolean, BooleanValue = false };
        answer.BooleanValue = true;
        answer.BooleanValue = true;
        GVar place = new() { type = VariableType.Vector3 };
        place.Vector3Value = new(1, 2.5f, -3);
        Assert.Equal(["1.5", "True", "(1, 2.5, -3)"], changes);
    }

    /// <summary>
    /// The index is held between 0 and the last label: of three labels, 7 gives 2 and -4 gives 0.
    /// </summary>
    [Theory]
    [InlineData(7, 2, "gold")]
    [InlineData(1, 1, "silver")]
    [InlineData(-4, 0, "tin")]
    public void A_pop_up_stays_within_its_labels(int set, int expected, string label)
    {
        using var run = TestRun.Open("Yard", _ =>
            KickStarter.variablesManager.popUpLabelData.Add(new PopUpLabelData { id = 1, labels = ["tin", "silver", "gold"] })
        );
        // The labels have to be assigned before IntegerValue, since an initializer runs in order
        // and the property limits the number by the labels known at that moment.
        GVar own = new()
        {
            type = VariableType.PopUp,
            popUps = ["tin", "silver", "gold"],
            IntegerValue = set,
        };
        // This one has no labels of its own and finds them in the manager by popUpID.
        GVar shared = new()
        {
            type = VariableType.PopUp,
            popUpID = 1,
            IntegerValue = set,
        };
        // Without labels no index is valid, so any number becomes -1 and the text is empty.
        GVar empty = new() { type = VariableType.PopUp, IntegerValue = set };
        Assert.Equal((expected, label), (own.val, own.GetValue()));
        Assert.Equal((expected, label), (shared.val, shared.GetValue()));
        Assert.Equal((-1, ""), (empty.val, empty.GetValue()));
    }

    /// <summary>
    /// Conversion to a whole number cuts towards zero, so 12.7 gives 12 and -3.9 gives -3 rather
    /// than -4. A text that is no number gives 0.
    /// </summary>
    [Theory]
    [InlineData(VariableType.Integer, VariableType.String, "12.7", "12")]
    [InlineData(VariableType.Integer, VariableType.String, "abc", "0")]
    [InlineData(VariableType.Integer, VariableType.Float, "-3.9", "-3")]
    [InlineData(VariableType.Float, VariableType.Integer, "4", "4")]
    [InlineData(VariableType.Float, VariableType.String, "0.5", "0.5")]
    [InlineData(VariableType.String, VariableType.Float, "2.25", "2.25")]
    [InlineData(VariableType.Boolean, VariableType.Integer, "1", "True")]
    public void A_copied_value_is_converted_to_the_variables_type_where_possible(
        VariableType to,
        VariableType from,
        string value,
        string expected
    )
    {
        using var run = TestRun.Open("Yard");
        // All three raw fields are filled from the same text, so one initializer serves every
        // source type in the table.
        GVar source = new()
        {
            type = from,
            textVal = value,
            floatVal = SaveText.Float(value),
            val = SaveText.Int(value),
        };
        GVar target = new() { type = to };
        target.CopyFromVariable(source, VariableLocation.Local);
        Assert.Equal(expected, target.GetValue());
    }

    [Fact]
    public void Play_never_changes_the_authors_definitions()
    {
        GVar definition = new()
        {
            id = 3,
            type = VariableType.Integer,
            val = 5,
        };
        using var run = TestRun.Open("Yard", _ => KickStarter.variablesManager.vars.Add(definition));
        GlobalVariables.SetIntegerValue(3, 8);
        // The run plays with a copy: the 8 is in the copy only, and the definition still holds its
        // 5.
        Assert.Equal((8, 5), (GlobalVariables.GetIntegerValue(3), definition.val));

        // Copies the definitions again, which throws away the played value.
        KickStarter.runtimeVariables.TransferFromManager();
        Assert.Equal(5, GlobalVariables.GetIntegerValue(3));
    }

    [Fact]
    public void An_unknown_global_reads_as_nothing_and_is_reported()
    {
        using var run = TestRun.Open("Yard");
        Assert.Equal((0, ""), (GlobalVariables.GetIntegerValue(42), GlobalVariables.GetStringValue(42)));
        // Two warnings are expected because both reads report the missing variable; the second is
        // not silenced by the first.
        Assert.Equal(2, run.Logged(LogKind.Warning).Count(line => line.StartsWith("Variable with ID=42 not found")));
    }

    [Fact]
    public void Values_survive_a_save_in_any_culture()
    {
        using CultureScope scope = new("de-DE");
        // German writes 2.5 with a comma, which is also what separates the parts of a vector in
        // the save. Text written by the current culture would therefore not be readable again.
        using var run = TestRun.Open("Yard");
        List<GVar> variables =
        [
            new()
            {
                id = 0,
                type = VariableType.Integer,
                val = 5,
            },
            new()
            {
                id = 1,
                type = VariableType.String,
                textVal = "a|b:c",
                textValLineID = 12,
            },
            new()
            {
                id = 2,
                type = VariableType.Vector3,
                vector3Val = new(1, 2.5f, -3),
            },
            new()
            {
                id = 3,
                type = VariableType.Float,
                floatVal = 0.5f,
            },
            new()
            {
                id = 4,
                type = VariableType.Boolean,
                val = 1,
                link = VarLink.OptionsData,
            },
        ];
        // Bars separate the variables and colons their fields, so both are escaped within a text.
        // A string has a third field, its line ID. Variable 4 is linked to the options and is left
        // out here; it appears only in the text made for the options.
        string text = SaveSystem.CreateVariablesData(variables, isOptionsData: false, VariableLocation.Global);
        Assert.Equal("0:5|1:a*PIPE*b*COLON*c:12|2:1,2.5,-3|3:0.5", text);
        Assert.Equal("4:1", SaveSystem.CreateVariablesData(variables, isOptionsData: true, VariableLocation.Global));

        // The new variables share only the ID and type with the old, so whatever they show was
        // read from the text. The Boolean was not in it and stays False.
        List<GVar> fresh = variables.ConvertAll(variable => new GVar { id = variable.id, type = variable.type });
        SaveSystem.UnloadVariablesData(text, updateExistingVars: true, fresh);
        Assert.Equal(["5", "a|b:c", "(1, 2.5, -3)", "0.5", "False"], fresh.Select(variable => variable.GetValue()));
        Assert.Equal(12, fresh[1].textValLineID);
    }

    [Theory]
    [InlineData(VariableType.GameObject)]
    [InlineData(VariableType.FerrowObject)]
    public void An_object_variable_escapes_the_name_and_is_cleared_by_a_save_without_one(VariableType type)
    {
        using var run = TestRun.Open("Yard");
        List<GVar> variables = [new() { id = 1, type = type }];
        // Reads the list anew at each call, so it shows the state that the variables have by then.
        string Save() => SaveSystem.CreateVariablesData(variables, isOptionsData: false, VariableLocation.Global);
        string withoutObject = Save();

        // Both fields are set so that the same body serves both types. The name contains the two
        // separators of the save format.
        variables[0].objectVal = variables[0].gameObjectVal = new GameObject("Door: left|right");
        Assert.Equal("1:Door*COLON* left*PIPE*right", Save());

        KickStarter.runtimeVariables.globalVars.Clear();
        // AssignVariables works on the runtime globals, so the list has to be placed there. It
        // holds the same GVar objects, which is why Save sees the effect of the loading.
        KickStarter.runtimeVariables.globalVars.AddRange(variables);
        SaveSystem.AssignVariables(withoutObject);
        // An entry without a name clears the object instead of leaving the old one.
        Assert.Equal("1:", Save());
    }

    [Fact]
    public void A_scene_object_is_found_again_by_its_constant_ID()
    {
        using var run = TestRun.Open("Yard");
        // The colon in the name would need an escape if the name were saved. A local variable
        // stores the constant ID, 77, in its place.
        GameObject door = new("Door:1");
        door.Add<ConstantID>().constantID = 77;
        List<GVar> variables =
        [
            new()
            {
                id = 1,
                label = "Door",
                type = VariableType.GameObject,
                gameObjectVal = door,
            },
            new()
            {
                id = 2,
                label = "Gate",
                type = VariableType.GameObject,
                gameObjectVal = new GameObject("Gate"),
            },
        ];

        string text = SaveSystem.CreateVariablesData(variables, false, VariableLocation.Local);
        // Gate has no constant ID, so its entry stays empty and the warning names both the
        // variable and the object.
        Assert.Equal("1:77|2:", text);
        Assert.Contains(run.Logged(LogKind.Warning), line =>
            line.StartsWith(
                "Cannot save the value of Local GameObject variable Gate, because the assigned object, 'Gate', has no Constant ID value."
            )
        );

        // Cleared first, so that finding the door again can only be the work of the loading.
        variables[0].GameObjectValue = null;
        SaveSystem.UnloadVariablesData(text, true, variables);
        Assert.Same(door, variables[0].gameObjectVal);
    }

    [Fact]
    public void Reading_a_variable_allocates_nothing()
    {
        using var run = TestRun.Open("Yard", _ => KickStarter.variablesManager.vars.Add(
                new GVar
                {
                    id = 3,
                    type = VariableType.Integer,
                    val = 1,
                }
            ));
        // The first read also gets one-time costs out of the way, such as compiling the method, so
        // that the measurement below sees only a repeated read.
        Assert.Equal(1, GlobalVariables.GetIntegerValue(3));
        Assert.Equal(0, Allocated.By(() => GlobalVariables.GetIntegerValue(3)));
    }

    [Fact]
    public void A_line_that_is_spoken_again_moves_to_the_end_of_the_log()
    {
        using var run = TestRun.Open("Yard");
        foreach (int line in (int[])[7, -1, 9, 7, -1])
            KickStarter.runtimeVariables.AddToSpeechLog(new SpeechLog("", "", line, ""));
        // The second 7 removes the first and goes to the end. Lines with -1 have no ID to be
        // recognised by, so both of them stay.
        Assert.Equal([-1, 9, 7, -1], KickStarter.runtimeVariables.GetSpeechLog().Select(line => line.lineID));
    }
}
