namespace TLW;

/// <summary>A face that a character can make.</summary>
public class Expression
{
}
