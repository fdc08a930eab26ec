using System.Net;
using System.Net.Sockets;

namespace Kobura.Server.Web;

internal static class Addresses
{
    /// <summary>
    /// The network of an address. Owners of one long address have many; providers hand out up to 65,536 networks, all with the same first six bytes.
    /// </summary>
    public static string Network(this IPAddress? address) => address switch
    {
        null => "",
        { AddressFamily: AddressFamily.InterNetworkV6, IsIPv4MappedToIPv6: false } => Convert.ToHexString(address.GetAddressBytes().AsSpan(0, 6)),
        _ => address.MapToIPv4().ToString(),
    };
}
