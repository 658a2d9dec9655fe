namespace Ferrow;

/// <summary>How a value is serialised in content, and therefore how it is copied.</summary>
internal enum ContentKind
{
    /// <summary>Not serialisable: a copy gets the default.</summary>
    None,

    /// <summary>An <c>object</c> that its owner fills with custom code; only with [DataMember].</summary>
    Any,

    /// <summary>A number, string or vector: copied by value.</summary>
    Plain,

    /// <summary>A reference to a scene object, a component or an asset.</summary>
    Reference,

    /// <summary>A list or an array: deep-copied.</summary>
    List,

    /// <summary>Values by name.</summary>
    Dictionary,

    /// <summary>A nested object with fields: deep-copied.</summary>
    Record,
}
