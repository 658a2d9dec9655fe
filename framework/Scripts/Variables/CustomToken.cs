namespace TLW;

/// <summary>A text that code has set for the token "[token:ID]".</summary>
public readonly record struct CustomToken(int ID, string replacementText);
