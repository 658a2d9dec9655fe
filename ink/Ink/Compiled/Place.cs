namespace Ink;

/// <summary>A resolved path: an instruction address and its innermost container.</summary>
internal readonly record struct Place(int Container, int Address);
