/*
 * Holds one RSA key, read or made on first use, and signs texts with it. PublicKey gives out the
 * half by which others check what Sign returns. ReadOrMake takes the key from its PEM file, or
 * makes one and writes it there; signatures of an earlier key then no longer match PublicKey.
 */
using System.Security.Cryptography;
using System.Text;

namespace Kobura.Server.Accounts;

/// <summary>Signs tokens that other players' games can check. The key is kept in the data folder.</summary>
public sealed class SigningKey(ServerOptions options, ILogger<SigningKey> log) : IDisposable
{
    private readonly Lazy<RSA> _key = new(() => ReadOrMake(Path.Combine(options.Data, "keys", "signing.pem"), log));

    public string PublicKey => Convert.ToBase64String(_key.Value.ExportSubjectPublicKeyInfo());

    /// <summary>Loads or creates the key in advance, since that takes a while.</summary>
    public void Open() => _ = _key.Value;

    public string Sign(string text)
    {
        var key = _key.Value;
        // RSA objects aren't guaranteed to bear use by several threads at once, so signers take
        // turns.
        lock (key)
        {
            return Convert.ToBase64String(key.SignData(Encoding.UTF8.GetBytes(text), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1));
        }
    }

    public void Dispose()
    {
        // Asking for the value of an unused key would make one just to dispose of it.
        if (_key.IsValueCreated)
        {
            _key.Value.Dispose();
        }
    }

    private static RSA ReadOrMake(string file, ILogger log)
    {
        var key = RSA.Create(2048);
        if (File.Exists(file))
        {
            try
            {
                key.ImportFromPem(Retry.Try(() => File.ReadAllText(file)));
                // Only content that isn't a usable key leads to a new one. Other failures, such as
                // an IOException, go on to the caller, so a passing trouble with the disk doesn't
                // replace a good key.
                return key;
            }
            catch (Exception e) when (e is ArgumentException or CryptographicException)
            {
                Retry.Try(() => File.Move(file, file + ".damaged", overwrite: true));
                log.LogWarning("The signing key can't be read and is kept as {File}; a new one is made", file + ".damaged");
            }
        }

        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // Written under another name and moved when complete, so a crash midway leaves no
        // half-written signing.pem. The stream must be closed before the move.
        string aside = file + ".new";
        using (var stream = Retry.Try(() => new FileStream(aside, OnlyForOwner())))
        {
            stream.Write(Encoding.ASCII.GetBytes(key.ExportPkcs8PrivateKeyPem()));
        }

        Retry.Try(() => File.Move(aside, file, overwrite: true));
        return key;
    }

    private static FileStreamOptions OnlyForOwner()
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        // Setting UnixCreateMode throws on Windows.
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        return options;
    }
}
