namespace Ferrow.Tests;

// The classes that the files in Content/Example name.

public class Post : Component
{
    public string label = "a post";
    public Post? leadsTo;
    public GameObject? icon;
    public Color colour;
    public int seenBy;
    public List<Note> notes = [];
    public string title = null!;
    public Curve? sway;
}

public class Note
{
    public string text = "";
}

public class LoudNote : Note
{
    public int volume;
}

public class Lamp : Component
{
    public float strength = 1;
    public Transform? bulb;
    public StreetRules? rules;
    public Curve fade = Curve.Linear();
}

public class StreetRules : DataAsset
{
    public float darkness;
}
