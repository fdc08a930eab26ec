using System.Xml.Linq;
using Microsoft.AspNetCore.DataProtection.Repositories;
using Microsoft.Extensions.Logging.Abstractions;

namespace Kobura.Server.Accounts;

/// <summary>The keys with which the server seals what players carry with them. It waits for those that a scanner has open.</summary>
internal sealed class KeyFiles(DirectoryInfo folder) : FileSystemXmlRepository(folder, NullLoggerFactory.Instance)
{
    public override IReadOnlyCollection<XElement> GetAllElements() => Patience.Try(base.GetAllElements);

    public override void StoreElement(XElement element, string friendlyName) => Patience.Try(() => base.StoreElement(element, friendlyName));
}
