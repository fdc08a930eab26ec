using System.Net;
using Microsoft.AspNetCore.HttpOverrides;
using IPNetwork = System.Net.IPNetwork;

namespace Kobura.Server.Web;

/// <summary>What stands between players and this server. Only what the owner trusts may say for whom it asks: anybody can write such a header.</summary>
internal static class Proxies
{
    public static void UseProxies(this WebApplication app, ServerOptions options)
    {
        var trusted = Trusted(options);
        if (trusted.Length == 0)
        {
            return;
        }

        var headers = new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto, ForwardLimit = null };
        headers.KnownProxies.Clear();
        headers.KnownIPNetworks.Clear();
        Array.ForEach(trusted, headers.KnownIPNetworks.Add);
        app.UseForwardedHeaders(headers);
    }

    public static IPNetwork[] Trusted(ServerOptions options) =>
        [.. options.TrustedProxies.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries).Select(Read)];

    private static IPNetwork Read(string text) =>
        IPAddress.TryParse(text, out var one) ? new IPNetwork(one, one.GetAddressBytes().Length * 8)
        : IPNetwork.TryParse(text, out var network) ? network
        : throw new ArgumentException($"\"{text}\" is no address of a proxy");
}
