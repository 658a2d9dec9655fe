namespace Ferrow;

/// <summary>Where to search for a component, always starting on the object itself. Children skips inactive objects.</summary>
public enum Scope
{
    Self,
    Parents,
    Children,
    AllChildren,
}
