/*
 * Decides whose word the server takes for a player's address. UseProxies reads the trusted
 * networks from the options and lets ASP.NET replace the connection's address and scheme by the
 * forwarded ones. If no proxy is named, it adds a step that only looks for signs of one and logs a
 * hint. Either step must come before whatever reads the remote address, such as the rate limiter.
 */
using System.Net;
using Microsoft.AspNetCore.HttpOverrides;
using IPNetwork = System.Net.IPNetwork;

namespace Kobura.Server.Web;

/// <summary>The proxies before this server. Only trusted ones may name a player's address in a header.</summary>
internal static class Proxies
{
    private const string Header = "X-Forwarded-For";

    private static readonly IPNetwork[] PrivateNetworks = [.. new[] { "127.0.0.0/8", "10.0.0.0/8", "172.16.0.0/12", "192.168.0.0/16", "::1/128", "fc00::/7" }.Select(Read)];

    public static void UseProxies(this WebApplication app, ServerOptions options)
    {
        var trusted = Trusted(options);
        if (trusted.Length == 0)
        {
            app.WarnAboutProxy();
            return;
        }

        // Without a limit the header is followed from its last address backwards, through as many
        // trusted proxies as there are, and stops at the first address that isn't trusted.
        var headers = new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto, ForwardLimit = null };
        // ASP.NET trusts loopback by default. Clearing both lists leaves only the networks from
        // the options.
        headers.KnownProxies.Clear();
        headers.KnownIPNetworks.Clear();
        Array.ForEach(trusted, headers.KnownIPNetworks.Add);
        app.UseForwardedHeaders(headers);
    }

    public static IPNetwork[] Trusted(ServerOptions options) =>
        [.. options.TrustedProxies.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries).Select(Read)];

    private static void WarnAboutProxy(this WebApplication app)
    {
        bool isTold = false;
        app.Use((http, next) =>
        {
            if (!isTold && http.Request.Headers.ContainsKey(Header) && http.Connection.RemoteIpAddress is { } address
                && (address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address) is var from && Array.Exists(PrivateNetworks, near => near.Contains(from)))
            {
                isTold = true;
                app.Logger.LogWarning(
                    "Is {From} your reverse proxy? Then all players who come by it count as one network, until you name it: --trustedproxies {From}", from, from);
            }

            return next(http);
        });
    }

    /// <summary>
    /// A single address becomes a network of one: 4 bytes give a prefix of 32 bits, 16 bytes one of
    /// 128. Text that is neither address nor network throws, so a mistyped option stops the setup.
    /// </summary>
    private static IPNetwork Read(string text) =>
        IPAddress.TryParse(text, out var one) ? new IPNetwork(one, one.GetAddressBytes().Length * 8)
        : IPNetwork.TryParse(text, out var network) ? network
        : throw new ArgumentException($"\"{text}\" is no address of a proxy");
}
