namespace Ferrow.Tests.Here
{
    public class Twin;
}

namespace Ferrow.Tests.There
{
    public class Twin;
}
