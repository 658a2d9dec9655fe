namespace Ink;

/// <summary>A call of a function that the host binds, or else of the story function with the same name.</summary>
internal readonly record struct ExternalCall(int Name, int ArgumentCount, int StandIn);
