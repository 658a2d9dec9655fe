namespace TLW;

/// <summary>A place on a path, between two of its nodes, from which a walk can be resumed.</summary>
internal readonly record struct PathProgress(Paths? Path, int TargetNode, int PrevNode);
