namespace Ferrow;

public sealed class RunOptions
{
    public string Content = "";
    public string Storage = "";
    public IDisplay? Display;
    public int? Seed;
}
