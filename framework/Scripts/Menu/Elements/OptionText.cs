namespace TLW;

/// <summary>A label, a suffix and a value as one text, which is joined again only when a piece changes.</summary>
internal sealed class OptionText
{
    private (string Label, string Suffix, string Value) _pieces = ("", "", "");

    public string Text { get; private set; } = "";

    /// <summary>The suffix stands only between a label and a value that are both not empty.</summary>
    public static string Join(string label, string suffix, string value) =>
        label.Length > 0 && value.Length > 0 ? label + suffix + value : label + value;

    public void Set(string label, string suffix, string value)
    {
        if (_pieces == (label, suffix, value))
            return;
        _pieces = (label, suffix, value);
        Text = Join(label, suffix, value);
    }
}
