/*
 * Sets Kestrel's limits for request size, connections and protocol, and the HTTPS certificate if
 * the options name one. Load turns an unreadable certificate into an IOException that tells what
 * is wrong with the file.
 */
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Kobura.Server;

internal static class KestrelLimits
{
    public const int LargestRequestBytes = 16 * 1024 * 1024;

    private const int MostConnections = 2500;

    public static void Configure(this KestrelServerOptions kestrel, ServerOptions options)
    {
        kestrel.AddServerHeader = false;
        kestrel.Limits.MaxRequestBodySize = LargestRequestBytes;
        // Kestrel counts upgraded connections, such as WebSockets, apart from the others, so both
        // limits must be set.
        kestrel.Limits.MaxConcurrentConnections = kestrel.Limits.MaxConcurrentUpgradedConnections = MostConnections;

        // HTTP/2 would allow a hundred requests at a time on each connection.
        kestrel.ConfigureEndpointDefaults(static endpoint => endpoint.Protocols = HttpProtocols.Http1);
        if (options.Certificate is { } file)
        {
            // Loaded here and not in the callback, so that a bad certificate fails during
            // configuration.
            var certificate = Load(file, options.CertificatePassword);
            kestrel.ConfigureHttpsDefaults(https => https.ServerCertificate = certificate);
        }
    }

    private static X509Certificate2 Load(string file, string? password)
    {
        try
        {
            return X509CertificateLoader.LoadPkcs12FromFile(file, password);
        }
        catch (CryptographicException e)
        {
            // The loader's error alone doesn't tell the user enough, so the file's existence
            // decides between the two messages.
            throw new IOException(File.Exists(file) ? $"The certificate {file} can't be read, or its password is another" : $"There is no certificate {file}", e);
        }
    }
}
