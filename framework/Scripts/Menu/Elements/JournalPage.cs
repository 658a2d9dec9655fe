/*
 * Holds one journal page as an ID, its text and an optional picture; the copying constructor
 * passes the same texture reference on to the copy.
 */
namespace TLW;

/// <summary>A page of a journal or a document.</summary>
public class JournalPage
{
    public int lineID = -1;
    public string text = "";
    public Texture? texture;

    public JournalPage() { }

    public JournalPage(JournalPage page)
        : this(page.lineID, page.text, page.texture) { }

    public JournalPage(int lineID, string text, Texture? texture = null)
    {
        this.lineID = lineID;
        this.text = text;
        this.texture = texture;
    }
}
