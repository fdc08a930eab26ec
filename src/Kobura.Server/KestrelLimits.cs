using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Kobura.Server;

internal static class KestrelLimits
{
    /// <summary>Largest request: a save game or a picture as a form.</summary>
    public const int LargestRequest = 16 * 1024 * 1024;

    public static void Protect(this KestrelServerOptions kestrel, ServerOptions options)
    {
        kestrel.AddServerHeader = false;
        kestrel.Limits.MaxRequestBodySize = LargestRequest;
        if (options.Certificate is { } file)
        {
            var certificate = X509CertificateLoader.LoadPkcs12FromFile(file, options.CertificatePassword);
            kestrel.ConfigureHttpsDefaults(https => https.ServerCertificate = certificate);
        }
    }
}
