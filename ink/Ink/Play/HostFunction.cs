namespace Ink;

/// <summary>A bound external function; one without side effects may be called repeatedly during look-ahead.</summary>
internal readonly record struct HostFunction(Func<object?[], object?> Code, bool IsSafeToLookAhead);
