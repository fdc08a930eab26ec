/*
 * Starts a real server with a self-signed certificate and checks that it answers over HTTPS and
 * stays with HTTP/1.1 when a client prefers HTTP/2.
 */
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class TlsTests
{
    [Fact]
    public async Task A_server_with_a_certificate_uses_TLS_and_only_HTTP_1()
    {
        await using var web = new WebFixture();
        // Nothing has called InitializeAsync on this fixture, so its folder must be made before
        // the certificate can be written there. The Restart below is the first start.
        Directory.CreateDirectory(web.Folder);
        string file = Path.Combine(web.Folder, "certificate.pfx");
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        using var certificate = new CertificateRequest("CN=127.0.0.1", key, HashAlgorithmName.SHA256)
            .CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        await File.WriteAllBytesAsync(file, certificate.Export(X509ContentType.Pfx, "secret"));
        await web.Restart(options => (options.Urls, options.Certificate, options.CertificatePassword) = ("https://127.0.0.1:0", file, "secret"));

        using var http = new HttpClient(new HttpClientHandler
        {
            ServerCertificateCustomValidationCallback = (_, shown, _, _) => shown!.Thumbprint == certificate.Thumbprint,
        })
        {
            // The client asks for version 2 but by default accepts a lower one, so a 1.1 response
            // shows what the server agreed to.
            DefaultRequestVersion = HttpVersion.Version20,
        };
        using var form = new FormUrlEncodedContent([new("func", "checkInternet")]);
        using var response = await http.PostAsync(web.Server.Address + WebFixture.QZ, form);
        Assert.StartsWith("https://", web.Server.Address);
        Assert.Equal(("OK", HttpVersion.Version11), (await response.Content.ReadAsStringAsync(), response.Version));
    }
}
