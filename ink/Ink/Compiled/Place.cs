namespace Ink;

/// <summary>Where a path leads: an instruction, and the innermost container around it.</summary>
internal readonly record struct Place(int Container, int Address);
