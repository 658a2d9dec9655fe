#pragma warning disable CA1050
using TLW;
