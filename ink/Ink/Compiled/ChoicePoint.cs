namespace Ink;

/// <summary>Where an option leads and what it is made of.</summary>
internal readonly record struct ChoicePoint(int Target, ChoiceParts Parts)
{
    public bool Has(ChoiceParts part) => (Parts & part) != 0;
}
