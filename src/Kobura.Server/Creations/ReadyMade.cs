/*
 * Brings the game's own creations in the database up to date with ReadyMadeThing.All. Prepare
 * finds or adds the owner, loads what that account already has, then goes through every edition
 * and thing. Known creations are refreshed in place and new ones are gathered in a list, which is
 * stored at the end. It can run again without adding duplicates, because kind, edition and number
 * identify each creation.
 */
using System.Text;
using Kobura.Protocol.Creations;
using Kobura.Server.Data;

namespace Kobura.Server.Creations;

/// <summary>Creations that come with the game, so that no library is empty on its first day. An account without a player owns them.</summary>
internal static class ReadyMade
{
    /// <summary>Creations of deleted accounts get higher numbers.</summary>
    internal const int HighestNumber = 1_000_000;

    /// <summary>
    /// CreationFields.FirstEdition has to be among these, or kinds with one list for all editions
    /// would get nothing.
    /// </summary>
    private static readonly string[] Editions = ["QZ", "VW", "YH", "QVR", "QEV"];

    public static void Prepare(KoburaDb db)
    {
        var owner = db.Players.SingleOrDefault(static p => p.NameKey == Player.NobodyKey)
            ?? db.Players.Add(new Player { Name = "Kobura", NameKey = Player.NobodyKey, Created = DateTime.UtcNow }).Entity;
        // A new owner gets its Id only by this save, and the queries below need it.
        db.SaveChanges();
        var known = db.Set<Creation>().Where(c => c.PlayerId == owner.Id && c.Number <= HighestNumber).ToDictionary(static c => (c.Kind, c.Edition, c.Number));
        // Each known creation needs its content here, as the refresh below looks it up by Id.
        var contents = db.Set<CreationContent>().Where(c => db.Set<Creation>().Any(o => o.Id == c.CreationId && o.PlayerId == owner.Id && o.Number <= HighestNumber))
            .ToDictionary(static c => c.CreationId);
        var added = new List<(Creation Creation, string Data, CreationFacts Facts)>();
        foreach (string edition in Editions)
        {
            var numbers = new Dictionary<string, int>();
            foreach (var thing in ReadyMadeThing.All)
            {
                // Numbers count per kind in the order of ReadyMadeThing.All: pose, world, pose
                // gives 1, 1, 2. Putting a thing before others of its kind shifts their numbers,
                // so their records would receive the wrong data.
                int number = numbers[thing.Kind] = numbers.GetValueOrDefault(thing.Kind) + 1;
                if (edition != CreationFields.FirstEdition && CreationKind.Find(thing.Kind)!.IsForAllEditions)
                {
                    continue;
                }

                string data = Convert.ToBase64String(Encoding.UTF8.GetBytes(thing.Data));
                // For a known creation only category and data are replaced; its Id stays, so marks
                // that point to it still hold.
                if (known.TryGetValue((thing.Kind, edition, number), out var old))
                {
                    (old.Category, contents[old.Id].Data) = (thing.Category, data);
                }
                else
                {
                    var facts = CreationKind.Find(thing.Kind)!.Read(data);
                    var creation = new Creation
                    {
                        PlayerId = owner.Id,
                        Kind = thing.Kind,
                        Edition = edition,
                        Number = number,
                        Category = thing.Category,
                        Name = thing.Name,
                        NameKey = thing.Name.ToLowerInvariant(),
                        Text = ListedCreation.ReadyMade,
                        State = CreationState.Public,
                        Weight = facts.Weight,
                        Traits = CreationTraits.Reusable,
                        Saved = DateTime.UtcNow,
                    };
                    added.Add((creation, data, facts));
                }
            }
        }

        db.AddRange(added.Select(static a => a.Creation));
        // Saving now gives the new creations their Ids, which their contents and facets refer to.
        db.SaveChanges();
        db.AddRange(added.Select(static a => new CreationContent { CreationId = a.Creation.Id, Picture = "", Data = a.Data }));
        // Distinct is needed because Read can name a facet twice, such as a part used two times.
        db.AddRange(added.SelectMany(static a => a.Facts.Facets.Distinct().Select(f => new CreationFacet { CreationId = a.Creation.Id, Name = f.Name, Word = f.Word })));
        db.SaveChanges();
    }
}
