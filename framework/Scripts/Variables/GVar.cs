namespace TLW;

public class GVar
{
}
