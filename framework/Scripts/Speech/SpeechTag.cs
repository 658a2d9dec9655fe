namespace TLW;

/// <summary>A label by which an author groups speech lines.</summary>
public class SpeechTag
{
    public int ID;
    public string label = "";

    public SpeechTag() { }

    public SpeechTag(int[] idArray) => ID = NewID.For(idArray);
}
