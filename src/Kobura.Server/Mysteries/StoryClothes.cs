/*
 * Finds what a person of the story wears: the outfit of the newest active choice, or else the
 * newest outfit at the requested position. Outfit and Choice load a single record by the request's
 * id and refuse if it is gone.
 */
using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Mysteries;

/// <summary>The clothes that administrators have chosen for people of the story.</summary>
public sealed class StoryClothes(KoburaDb db)
{
    public const int HighestListPosition = 100;

    public DbSet<StoryOutfit> Outfits => db.Set<StoryOutfit>();

    public DbSet<StoryWardrobe> Choices => db.Set<StoryWardrobe>();

    /// <summary>Null for the person's own clothes.</summary>
    public async Task<StoryOutfit?> WornInStory(MysteryCast who, int position)
    {
        // A choice may name the person by key or by name, so both are compared.
        var chosen = await Choices.AsNoTracking().Where(c => c.IsActive && (c.Person == who.Key || c.Person == who.Name))
            .OrderByDescending(static c => c.Id).FirstOrDefaultAsync();
        // The chosen outfit counts only if it belongs to this person; otherwise the position
        // decides.
        return (chosen is null ? null : await Outfits.AsNoTracking().FirstOrDefaultAsync(o => o.Person == who.Number && o.Id == chosen.Outfit))
            ?? await NewestAt(who, position);
    }

    /// <summary>
    /// Several outfits may share a position; the highest Id wins.
    /// </summary>
    public Task<StoryOutfit?> NewestAt(MysteryCast who, int position) =>
        Outfits.AsNoTracking().Where(o => o.Person == who.Number && o.Position == position).OrderByDescending(static o => o.Id).FirstOrDefaultAsync();

    public async Task<StoryOutfit> Outfit(Ask ask) => await Outfits.FindAsync(ask.Number("id", 1, int.MaxValue)) ?? throw new Refusal("This is gone already");

    public async Task<StoryWardrobe> Choice(Ask ask) =>
        await Choices.FindAsync(ask.Number("id", 1, int.MaxValue)) ?? throw new Refusal("This is gone already");
}
