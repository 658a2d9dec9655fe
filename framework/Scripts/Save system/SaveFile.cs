namespace TLW;

/// <summary>A saved game on disk. Not built yet.</summary>
public class SaveFile { }
