using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Kobura.Server.Pacing;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;

namespace Kobura.Server;

internal static class KestrelLimits
{
    /// <summary>Largest request: a save game or a picture as a form.</summary>
    public const int LargestRequest = 16 * 1024 * 1024;

    /// <summary>Bytes of each connection that lie in the memory until somebody reads them.</summary>
    public const int Unread = 64 * 1024;

    /// <summary>Connections of one network, as many as a hundred players hold. A program can open only so many before it ends.</summary>
    private const int MostConnections = 1000;

    /// <summary>Files that the server may have open: each connection takes one.</summary>
    private static readonly int Files = OperatingSystem.IsMacOS() ? 10_240
        : OperatingSystem.IsLinux() && File.ReadLines("/proc/self/limits").FirstOrDefault(static l => l.StartsWith("Max open files", StringComparison.Ordinal)) is { } files
            && int.TryParse(files.Split(' ', StringSplitOptions.RemoveEmptyEntries)[3], out int most) ? most
        : int.MaxValue;

    /// <summary>Files that it needs for itself: its own code takes 300.</summary>
    private const int OwnFiles = 400;

    /// <summary>
    /// Who sends or reads by drops would take a turn of the network, or room in the memory, for a day. Where a whole class saves over one line,
    /// or a phone's contract is used up, not much more comes.
    /// </summary>
    private static readonly MinDataRate Slowest = new(bytesPerSecond: 2000, gracePeriod: TimeSpan.FromSeconds(10));

    public static void Protect(this KestrelServerOptions kestrel, ServerOptions options)
    {
        kestrel.AddServerHeader = false;
        kestrel.Limits.MaxRequestBodySize = LargestRequest;
        kestrel.Limits.MaxRequestBufferSize = Unread;
        (kestrel.Limits.MinRequestBodyDataRate, kestrel.Limits.MinResponseDataRate) = (Slowest, Slowest);
        var callers = new Callers(MostConnections, Files / 2, options.PlayerRate);
        var proxies = Proxies.Trusted(options);
        kestrel.ConfigureEndpointDefaults(endpoint =>
        {
            // Each connection brings one request at a time. By HTTP/2 it would bring a hundred, and those of one network would fill the memory.
            endpoint.Protocols = HttpProtocols.Http1;
            endpoint.Use(next => connection =>
                (connection.RemoteEndPoint as IPEndPoint)?.Address is { } from && Array.Exists(proxies, p => p.Contains(from.IsIPv4MappedToIPv6 ? from.MapToIPv4() : from))
                    ? next(connection) : callers.Serve(connection, next));
        });
        if (options.Certificate is { } file)
        {
            var certificate = Load(file, options.CertificatePassword);
            kestrel.ConfigureHttpsDefaults(https => https.ServerCertificate = certificate);
        }
    }

    /// <summary>Lets in no more than there are files for, also while those who have to give way are still leaving.</summary>
    public static void AddDoorway(this IServiceCollection services) => services.AddSingleton<IConnectionListenerFactory>(
        static s => new Doorway(ActivatorUtilities.CreateInstance<SocketTransportFactory>(s), Math.Max(Files / 2, Files - OwnFiles)));

    private static X509Certificate2 Load(string file, string? password)
    {
        try
        {
            return X509CertificateLoader.LoadPkcs12FromFile(file, password);
        }
        catch (CryptographicException e)
        {
            throw new IOException(File.Exists(file) ? $"The certificate {file} can't be read, or its password is another" : $"There is no certificate {file}", e);
        }
    }
}
