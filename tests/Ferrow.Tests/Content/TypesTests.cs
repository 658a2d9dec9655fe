namespace Ferrow.Tests;

public class TypesTests
{
    [Fact]
    public void Classes_are_found_by_short_name_and_by_alias()
    {
        Assert.Equal(typeof(Recorder), Types.Find("Recorder"));
        Assert.Equal(typeof(Recorder), Types.Find("Ferrow.Tests.Recorder"));
        Assert.True(Types.Register("Scribe", typeof(Recorder)));
        Assert.False(Types.Register("Scribe", typeof(TypesTests)));
        Assert.IsType<Recorder>(Types.Create("Scribe"));
        Assert.Null(Types.Find("Process"));
    }

    [Fact]
    public void Classes_that_share_a_short_name_are_told_apart_by_their_namespace()
    {
        Assert.Null(Types.Find("Twin"));
        Assert.Equal(typeof(Here.Twin), Types.Find("Ferrow.Tests.Here.Twin"));
        Assert.Null(Types.Create("Component"));
    }

    [Fact]
    public void A_clone_has_its_own_records_and_lists_and_the_same_references()
    {
        var shared = new Recipe { Name = "Shared" };
        var original = new Recipe
        {
            Name = "Soup",
            Serves = 4,
            Steps =
            {
                new() { Text = "Boil", Uses = shared },
            },
        };
        original.First = original.Steps[0];

        Recipe clone = Types.Clone(original);
        clone.Steps[0].Text = "Fry";
        clone.Steps.Add(new());

        Assert.Equal(("Soup", 4, "Boil", 1), (clone.Name, clone.Serves, original.Steps[0].Text, original.Steps.Count));
        Assert.Same(shared, clone.Steps[0].Uses);
        Assert.Same(clone.Steps[0], clone.First);
    }

    public sealed class Recipe : DataAsset
    {
        public int Serves;
        public List<Step> Steps = [];
        public Step? First;
    }

    public sealed class Step
    {
        public string Text = "";
        public Recipe? Uses;
    }
}
