using System.Xml;
using System.Xml.Linq;
using Microsoft.AspNetCore.DataProtection.Repositories;
using Microsoft.Extensions.Logging.Abstractions;

namespace Kobura.Server.Accounts;

/// <summary>The keys with which the server seals what players carry with them. It waits for those that a scanner has open.</summary>
internal sealed class KeyFiles(DirectoryInfo folder, ILogger<KeyFiles> log) : FileSystemXmlRepository(folder, NullLoggerFactory.Instance)
{
    public override IReadOnlyCollection<XElement> GetAllElements()
    {
        try
        {
            return Patience.Try(base.GetAllElements);
        }
        catch (XmlException)
        {
            // A power cut leaves empty ones. With one of them no key could be used, nor a new one made, and nobody came into the rooms any more.
            PutDamagedAside();
            return Patience.Try(base.GetAllElements);
        }
    }

    public override void StoreElement(XElement element, string friendlyName) => Patience.Try(() => base.StoreElement(element, friendlyName));

    private void PutDamagedAside()
    {
        foreach (string file in Directory.GetFiles("*.xml").Select(static f => f.FullName).Where(IsDamaged))
        {
            Patience.Try(() => File.Move(file, file + ".damaged", overwrite: true));
            log.LogWarning("A key can't be read and is kept as {File}; a new one is made", file + ".damaged");
        }
    }

    private static bool IsDamaged(string file)
    {
        try
        {
            Patience.Try(() => XElement.Load(file));
            return false;
        }
        catch (XmlException)
        {
            return true;
        }
    }
}
