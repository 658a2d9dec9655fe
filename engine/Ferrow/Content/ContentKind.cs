namespace Ferrow;

/// <summary>How content holds a value, and so how a copy takes it over.</summary>
internal enum ContentKind
{
    /// <summary>Nothing that content can hold: it begins anew in a copy.</summary>
    None,

    /// <summary>An <c>object</c> that its owner fills by code of his own; only where [DataMember] asks for it.</summary>
    Any,

    /// <summary>A number, a text, a vector: taken over as it is.</summary>
    Plain,

    /// <summary>A reference to a scene object, a component or an asset.</summary>
    Reference,

    /// <summary>A list or an array: every owner has his own.</summary>
    List,

    /// <summary>Values by name.</summary>
    Dictionary,

    /// <summary>An object with fields of its own: every owner has his own.</summary>
    Record,
}
