namespace Corvel;

/// <summary>One source file of a story, as design-time checks read it.</summary>
public sealed record InkFile(string FilePath, string[] Lines);
