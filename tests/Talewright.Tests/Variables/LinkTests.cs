/*
 * Checks the links that tie a variable's value to something outside it: the options, a script or
 * an animator's parameter. Values go both ways, so the tests change one side, let a frame or an
 * event carry the change across, and read the other side. The animator tests share NewLamp, which
 * builds an object with a variable and a parameter that are both called Oil.
 */
namespace TLW.Tests;

public class LinkTests
{
    [Fact]
    public void Variables_linked_to_the_options_keep_their_values_on_a_restart()
    {
        using var run = TestRun.Open("Yard", _ => KickStarter.variablesManager.vars = [
                new()
                {
                    id = 1,
                    type = VariableType.Integer,
                    link = VarLink.OptionsData,
                },
                new() { id = 2, type = VariableType.Integer },
            ]);
        GlobalVariables.SetIntegerValue(1, 7);
        GlobalVariables.SetIntegerValue(2, 7);
        KickStarter.stateHandler.Initialise(rebuildMenus: false);
        // Variable 2 has no link and falls back to 0, which shows that the restart did reset the
        // values and that the link alone saved variable 1.
        Assert.Equal((7, 0), (GlobalVariables.GetIntegerValue(1), GlobalVariables.GetIntegerValue(2)));
    }

    [Fact]
    public void A_script_supplies_a_variables_value_and_takes_it()
    {
        using var run = TestRun.Open("Yard", _ => KickStarter.variablesManager.vars = [
                new()
                {
                    id = 1,
                    type = VariableType.Integer,
                    link = VarLink.CustomScript,
                },
            ]);
        VariableLinkingExample script = new GameObject("Script").Add<VariableLinkingExample>();
        script.variableIDToSyncWith = 1;

        // Reads the stored value, before any synchronising read could have copied the script's 2
        // into it.
        Assert.Equal(0, GlobalVariables.GetIntegerValue(1, synchronise: false));
        Assert.Equal(2, GlobalVariables.GetIntegerValue(1, synchronise: true));
        GlobalVariables.SetIntegerValue(1, 9, synchronise: true);
        Assert.Equal(9, script.myCustomInteger);
    }

    [Theory]
    [InlineData(VarLink.None)]
    [InlineData(VarLink.CustomScript)]
    public void An_animator_follows_the_variable_of_its_parameters_name(VarLink link)
    {
        using var run = TestRun.Open("Yard");
        (AnimatorParameter oil, GVar variable, Variables holder) = NewLamp(run, link);

        variable.IntegerValue = 5;
        variable.Upload(VariableLocation.Component, holder);
        run.Frames();
        Assert.Equal(5, oil.Int);

        // Now the animator changes on its own. Only a variable with the CustomScript link takes
        // the 3; the other keeps its 5.
        oil.Int = 3;
        run.Frames();
        Assert.Equal(link == VarLink.CustomScript ? 3 : 5, holder.GetVariable("Oil")!.val);
    }

    [Fact]
    public void A_save_keeps_what_an_animator_showed_when_it_began()
    {
        using var run = TestRun.Open("Yard");
        (AnimatorParameter oil, _, Variables holder) = NewLamp(run, VarLink.CustomScript);
        oil.Int = 3;
        // From this event until the one after the save, the variable keeps the value of that
        // moment. The animator moves on to 4, but a read still gives 3, so a save in progress sees
        // one consistent state.
        EventManager.Call_OnPrepareSaveThread(null);
        oil.Int = 4;
        Assert.Equal(3, holder.GetVariable("Oil")!.val);
        EventManager.Call_OnSave(FileAccessState.After, 1);
        Assert.Equal(4, holder.GetVariable("Oil")!.val);
    }

    /// <summary>
    /// The lamp stays inactive until the variable, the controller and the name to link are in
    /// place, so its components start with complete data. The frame after activation lets them
    /// connect before the parts are returned.
    /// </summary>
    private static (AnimatorParameter Oil, GVar Variable, Variables Holder) NewLamp(TestRun run, VarLink link)
    {
        GameObject lamp = new("Lamp") { IsActive = false };
        GVar variable = new()
        {
            label = "Oil",
            type = VariableType.Integer,
            link = link,
        };
        Variables holder = lamp.Add<Variables>();
        holder.vars.Add(variable);
        Animator animator = lamp.Add<Animator>();
        animator.Controller = Assets.Find<AnimatorController>("Animators/Lamp");
        lamp.Add<LinkVariableToAnimator>().sharedVariableName = "Oil";
        lamp.IsActive = true;
        run.Frames();
        return (animator.Find("Oil")!, variable, holder);
    }
}
