namespace TLW.Tests;

public class SerializerTests
{
    [Fact]
    public void A_record_reads_back_with_and_without_the_name_of_its_format()
    {
        using var run = TestRun.Open("Yard");
        MainData record = new() { cursorIsOff = true, timersData = "4:1:7:0.25" };
        string named = Serializer.SerializeObject(record, addMethodName: true),
            plain = Serializer.SaveScriptData(record);
        Assert.Equal("Binary" + plain, named);
        foreach (string text in (string[])[named, plain])
        {
            Assert.True(Serializer.DeserializeObject<MainData>(text)!.cursorIsOff);
            Assert.Equal("4:1:7:0.25", Serializer.LoadScriptData<MainData>(text)!.timersData);
        }
    }

    [Fact]
    public void A_game_saved_as_xml_is_read_whatever_the_format_is_now_and_one_that_mentions_xml_is_not_taken_for_it()
    {
        using var run = TestRun.Open("Yard");
        MainData record = new() { customTokenData = "1:<?xml version" };
        FileFormatHandler_Xml xml = new();
        foreach (
            string text in (string[])
                [
                    Serializer.SerializeObject(record, true, xml),
                    Serializer.SerializeObject(record, false, xml),
                    Serializer.SerializeObject(record, true),
                ]
        )
            Assert.Equal("1:<?xml version", Serializer.DeserializeObject<MainData>(text)?.customTokenData);
    }

    [Theory]
    [InlineData("")]
    [InlineData("Json{ cut off")]
    [InlineData("<?xml version=\"1.0\"?><Other />")]
    public void What_is_no_such_record_reads_as_none(string text)
    {
        using var run = TestRun.Open("Yard");
        Assert.Null(Serializer.DeserializeObject<MainData>(text));
    }
}
