/*
 * Finds the action classes of this assembly by reflection and maps each name they answer to an
 * Entry with their marks. The scan happens once, in the constructor; after that the table is only
 * read. WebDesk looks up an entry by the form's "func" and has it create the action.
 */
using System.Collections.Frozen;
using System.Reflection;

namespace Kobura.Server.Web;

public sealed class WebActions
{
    private readonly FrozenDictionary<string, Entry> _entries;

    public WebActions()
    {
        var entries = new Dictionary<string, Entry>(StringComparer.Ordinal);
        foreach (var type in typeof(WebAction).Assembly.GetTypes().Where(static t => t.IsSubclassOf(typeof(WebAction)) && !t.IsAbstract))
        {
            // A class without AllowAttribute is open to players only, not to anyone.
            var entry = new Entry(
                ActivatorUtilities.CreateFactory(type, []),
                type.GetCustomAttribute<AllowAttribute>()?.Who ?? Who.Player,
                type.IsDefined(typeof(ReadsOnlyAttribute)),
                type.IsDefined(typeof(LargeAttribute)),
                type.IsDefined(typeof(OnceAttribute)));
            foreach (string name in type.GetCustomAttribute<AnswersAttribute>()?.Names ?? [char.ToLowerInvariant(type.Name[0]) + type.Name[1..]])
            {
                // Add throws if two classes answer the same name, so a clash shows when this
                // object is made.
                entries.Add(name, entry);
            }
        }

        _entries = entries.ToFrozenDictionary(StringComparer.Ordinal);
    }

    public IEnumerable<string> Names => _entries.Keys;

    /// <summary>
    /// Null for an unknown name; upper and lower case count.
    /// </summary>
    public Entry? Find(string func) => _entries.GetValueOrDefault(func);

    public sealed record Entry(ObjectFactory Factory, Who Who, bool ReadsOnly, bool IsLarge, bool IsOnce)
    {
        /// <summary>
        /// Makes a new action at each call and fills its constructor from the services, so an
        /// action can keep in its fields what Prepare worked out for Run.
        /// </summary>
        public WebAction Create(IServiceProvider services) => (WebAction)Factory(services, null);
    }
}
