using System.Net;
using System.Net.Sockets;

namespace Kobura.Server.Web;

internal static class Addresses
{
    /// <summary>
    /// Whom an address stands for. Who has one long address has as many as he likes; providers hand out up to 65,536 networks of them, all
    /// with the same first six bytes.
    /// </summary>
    public static string Network(this IPAddress? address) => address switch
    {
        null => "",
        { AddressFamily: AddressFamily.InterNetworkV6, IsIPv4MappedToIPv6: false } => Convert.ToHexString(address.GetAddressBytes().AsSpan(0, 6)),
        _ => address.MapToIPv4().ToString(),
    };
}
