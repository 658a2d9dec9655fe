/*
 * Checks the text that records are turned into: which format a text is read as, what happens to
 * damaged or foreign input, and how compressed text is laid out. The tests of Serializer open a
 * run and use its current format unless they pass a handler, while the compression test needs no
 * run.
 */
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
        // Both ways of reading must accept both texts, so the format name in front is optional for
        // either.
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
        // The data itself contains the words that open an XML document, so looking for them
        // anywhere in a text would mistake the binary record for XML.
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

    [Fact]
    public void Binary_records_ignore_padding_and_are_never_read_as_another_kind()
    {
        using var run = TestRun.Open("Yard");
        string text = Serializer.SaveScriptData(new TriggerData { isOn = true });
        // A hundred zero bytes follow the record and must not disturb the reading.
        string padded = Convert.ToBase64String([.. Convert.FromBase64String(text), .. new byte[100]]);

        Assert.True(Serializer.LoadScriptData<TriggerData>(padded)!.isOn);
        // A record of another type gives null, not an object with misread fields.
        Assert.Null(Serializer.LoadScriptData<ColliderData>(text));
    }

    /// <summary>
    /// The length counts bytes and not characters: "é" takes two in UTF-8, so these four characters
    /// make 5.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("é||*", 5)]
    public void Compressed_text_starts_with_its_length_in_bytes_which_must_be_true(string text, int length)
    {
        byte[] raw = Convert.FromBase64String(SaveSystem.CompressString(text));

        // The length comes first in four bytes, lowest first, followed by the two bytes that open
        // gzip data.
        Assert.Equal([(byte)length, 0, 0, 0, 0x1F, 0x8B], raw[..6]);
        Assert.Equal(text, SaveSystem.DecompressString(Convert.ToBase64String(raw)));
        foreach (byte highByte in (byte[])[0x01, 0x7F, 0xFF])
        {
            // Changes the highest byte of the length. With 5 as the true length, 0x01 claims
            // 16,777,221 bytes, and 0xFF makes the number negative when read as signed.
            raw[3] = highByte;
            Assert.Throws<InvalidDataException>(() => SaveSystem.DecompressString(Convert.ToBase64String(raw)));
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("Json{ cut off")]
    [InlineData("<?xml version=\"1.0\"?><Other />")]
    public void Invalid_text_deserialises_to_null(string text)
    {
        using var run = TestRun.Open("Yard");
        Assert.Null(Serializer.DeserializeObject<MainData>(text));
    }
}
