using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Creations;

/// <summary>
/// Some kinds of creations had a list for each edition and now have one for all. This joins their lists, and keeps likes and favourites.
/// </summary>
public static class JoinedLists
{
    private static readonly string[] Opinions = [CreationMark.Like, CreationMark.Favourite];

    public static void Prepare(KoburaDb db)
    {
        long nobody = db.Nobody.Single();
        var apart = db.Set<Creation>().Where(static c => CreationKind.ForAllEditions.Contains(c.Kind) && c.Edition != CreationFields.FirstEdition);
        foreach (var own in apart.Where(c => c.PlayerId != nobody).OrderBy(static c => c.Id).ToList().GroupBy(static c => (c.PlayerId, c.Kind)))
        {
            int last = db.Set<Creation>().Where(c => c.PlayerId == own.Key.PlayerId && c.Kind == own.Key.Kind && c.Edition == CreationFields.FirstEdition)
                .Max(static c => (int?)c.Number) ?? 0;

            // A new version has the negative number of the creation that it will replace.
            foreach (var versions in own.GroupBy(static c => (c.Edition, Math.Abs(c.Number))).ToArray())
            {
                last++;
                foreach (var creation in versions)
                {
                    (creation.Edition, creation.Number) = (CreationFields.FirstEdition, Math.Sign(creation.Number) * last);
                }
            }
        }

        JoinOpinions(db, apart.Where(c => c.PlayerId == nobody), nobody);
        db.SaveChanges();
    }

    /// <summary>
    /// Each list had copies of the game's own creations. The copies stay for scenes and rooms that use them. Likes and favourites move to the copy in
    /// the joined list.
    /// </summary>
    private static void JoinOpinions(KoburaDb db, IQueryable<Creation> copies, long nobody)
    {
        var marks = db.Set<CreationMark>();
        var old = marks.Where(static m => Opinions.Contains(m.Kind))
            .Join(copies, static m => m.CreationId, static c => c.Id, static (m, c) => new { Mark = m, c.Kind, c.Number }).ToList();
        foreach (var same in old.GroupBy(static o => (o.Kind, o.Number)))
        {
            var listed = db.Set<Creation>()
                .Single(c => c.PlayerId == nobody && c.Kind == same.Key.Kind && c.Edition == CreationFields.FirstEdition && c.Number == same.Key.Number);
            var known = marks.Where(m => m.CreationId == listed.Id).Select(static m => new { m.PlayerId, m.Kind }).ToHashSet();
            foreach (var mark in same.Select(static o => o.Mark))
            {
                marks.Remove(mark);
                if (known.Add(new { mark.PlayerId, mark.Kind }))
                {
                    marks.Add(new CreationMark { PlayerId = mark.PlayerId, Kind = mark.Kind, CreationId = listed.Id });
                    listed.Likes += mark.Kind == CreationMark.Like ? 1 : 0;
                }
            }
        }
    }
}
