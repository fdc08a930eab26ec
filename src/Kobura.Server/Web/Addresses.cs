using System.Net;
using System.Net.Sockets;

namespace Kobura.Server.Web;

internal static class Addresses
{
    /// <summary>
    /// The network of an address, for rate limits. One IPv6 customer can have up to 65,536 networks, so only the first six bytes count.
    /// </summary>
    public static string Network(this IPAddress? address) => address switch
    {
        null => "",
        { AddressFamily: AddressFamily.InterNetworkV6, IsIPv4MappedToIPv6: false } => Convert.ToHexString(address.GetAddressBytes().AsSpan(0, 6)),
        _ => address.MapToIPv4().ToString(),
    };
}
