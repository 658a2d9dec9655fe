namespace Ink;

/// <summary>A call of an external function that the host binds, with the story function of the same name as a fallback.</summary>
internal readonly record struct ExternalCall(int Name, int ArgumentCount, int StandIn);
