namespace Ink;

/// <summary>A bound function; one that changes nothing may be called more than once while the story looks ahead.</summary>
internal readonly record struct HostFunction(Func<object?[], object?> Code, bool IsSafeToLookAhead);
