namespace TLW;

/// <summary>The player's options, kept from run to run.</summary>
public class Options : Component
{
}
