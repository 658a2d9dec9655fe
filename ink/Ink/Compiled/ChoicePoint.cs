namespace Ink;

/// <summary>A choice's target and flags.</summary>
internal readonly record struct ChoicePoint(int Target, ChoiceParts Parts)
{
    public bool Has(ChoiceParts part) => (Parts & part) != 0;
}
