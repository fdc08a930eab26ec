/*
 * Creates one instance of each IDeedGuard type and finds it by checked name or by template; an
 * unknown or null name gives null.
 */
namespace Kobura.Server.Rooms;

internal sealed class DeedGuards
{
    private readonly Dictionary<string, IDeedGuard> _of, _ofTemplate;

    public DeedGuards(IServiceProvider services)
    {
        var all = ServerParts.TypesOf<IDeedGuard>().Select(type => (IDeedGuard)ActivatorUtilities.CreateInstance(services, type)).ToArray();
        // Two guards with the same name or template make ToDictionary throw here.
        _of = all.ToDictionary(static g => g.CheckedName);
        _ofTemplate = all.Where(static g => g.Template is not null).ToDictionary(static g => g.Template!);
    }

    public IDeedGuard? Of(string? name) => _of.GetValueOrDefault(name ?? "");

    public IDeedGuard? OfTemplate(string? template) => _ofTemplate.GetValueOrDefault(template ?? "");
}
