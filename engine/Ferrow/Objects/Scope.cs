namespace Ferrow;

/// <summary>Where a component is looked for; always on the object itself first. Children leaves out what is switched off.</summary>
public enum Scope
{
    Self,
    Parents,
    Children,
    AllChildren,
}
