namespace TLW;

/// <summary>A kind of rich-text tag. A name with "=", such as "color=", takes a parameter.</summary>
public readonly record struct RichTextTag
{
    public RichTextTag(string name)
    {
        usesParameters = name.Contains('=');
        openTag = usesParameters ? $"<{name}" : $"<{name}>";
        closeTag = usesParameters ? $"</{name[..^1]}>" : $"</{name}>";
    }

    public string openTag { get; }
    public string closeTag { get; }
    public bool usesParameters { get; }
}

/// <summary>One use of a rich-text tag, by its positions in the text without tags.</summary>
public readonly record struct RichTextTagInstance(int startIndex, int endIndex, string openText, string closeText)
{
    public bool IsValid => openText.Length > 0 && closeText.Length > 0 && endIndex > startIndex;
}
